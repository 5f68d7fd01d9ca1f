/*
 * Describes one screen whose two forms, page and pane, are imported on demand.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'livetrack',
    path: 'livetrack',
    load: () => import('./livetrack.page'),
    pane: () => import('./vtslivetrack/vtslivetrack.component'),
  },
];
