/*
 * Lists this area's screens, each with a dynamic import that fetches its code only when `load` is
 * called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'maintanence', path: 'maintanence', load: () => import('./maintanence.page') },
  { name: 'expense-maintenance', path: 'expense-maintenance', load: () => import('./expense-maintenance.page') },
  { name: 'maintenanceManage', load: () => import('./reminders/non-moveable-maintenance.component') },
];
