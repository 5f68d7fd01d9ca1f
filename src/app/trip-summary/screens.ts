/*
 * Registers the trip page's address; page and pane load only when asked for.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'trip-summary',
    path: 'trip-summary',
    params: ':type/:vin',
    load: () => import('./trip-summary.page'),
    pane: () => import('./rir-trip-summary/rir-trip-summary.component'),
  },
];
