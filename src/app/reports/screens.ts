/*
 * Registers the report list, which can also stand as a pane, and the form, each imported on
 * demand.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'reports',
    path: 'reports',
    params: ':plateNo',
    load: () => import('./reports.page'),
    pane: () => import('./rir-reports/rir-reports.component'),
  },
  { name: 'reports-form', load: () => import('./reports-form/reports-form.page') },
];
