import type { Screen } from '../services/screens';

/**
 * One screen, whose page is imported only when `load` is called.
 */
export const screens: Screen[] = [
  { name: 'shared-vehicle', path: 'shared-vehicle', load: () => import('./shared-vehicle.page') },
];
