/*
 * Lists the dashboard as a screen whose page is imported only when load is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'dashboard', path: 'tabs/members/dashboard', load: () => import('./dashboard.page') },
];
