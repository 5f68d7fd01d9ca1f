/*
 * Registers one screen, whose page module is fetched only when `load` is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'change-number', path: 'change-number', load: () => import('./change-number.page') },
];
