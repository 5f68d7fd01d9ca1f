/*
 * Registers the page, whose code is imported only when load() is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'diagnosis-user', path: 'diagnosis-user', load: () => import('./diagnosis-user.page') },
];
