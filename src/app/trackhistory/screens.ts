/*
 * Offers the track history as a page and as a pane, each imported on demand.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'trackhistory',
    path: 'trackhistory',
    load: () => import('./trackhistory.page'),
    pane: () => import('./rir-trackhistory/rir-trackhistory.component'),
  },
];
