/*
 * Lists the alerts screen, whose page code is imported when `load` runs.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'alerts', path: 'tabs/alerts', params: ':type', load: () => import('./alerts-tab.page') },
];
