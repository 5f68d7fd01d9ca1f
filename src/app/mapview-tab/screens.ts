/*
 * Describes the map page's route, whose code loads on demand.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'mapview', path: 'tabs/mapview', params: ':type', load: () => import('./mapview-tab.page') },
];
