/*
 * Declares the two screens about a vehicle's surroundings; their code is imported only when a
 * loader function is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'nearby',
    path: 'nearby',
    load: () => import('./nearby.page'),
    pane: () => import('./rir-nearby/rir-nearby.component'),
  },
  { name: 'stations', path: 'stations', params: ':type', load: () => import('./stations/stations.page') },
];
