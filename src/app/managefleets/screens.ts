/*
 * Registers three screens whose code is imported only when `load` is called; just `generalform`
 * has a path.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'generalform', path: 'generalform', load: () => import('./generalform/generalform.page') },
  { name: 'hiringManage', load: () => import('./hiring-company/hiring-company.component') },
  { name: 'escalationManage', load: () => import('./escalation/escalation.component') },
];
