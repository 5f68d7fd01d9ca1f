/*
 * Maps the path to its page, which is imported only when `load` is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [{ name: 'asset-info', path: 'asset-info', load: () => import('./asset-info.page') }];
