/*
 * Registers the device page, imported only when load() is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [{ name: 'diagnosis', path: 'diagnosis', load: () => import('./diagnosis.page') }];
