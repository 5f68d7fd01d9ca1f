/*
 * Registers one screen with its path; the page is imported when `load` runs.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'odometer-history',
    path: 'odometer-history',
    load: () => import('./odometer-history/odometer-history.page'),
  },
];
