import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'report-result',
    // a page of its own beside "reports", which would answer in its place if both had one address
    path: 'reports/:plateNo',
    params: ':key',
    load: () => import('./result/report-result.page'),
  },
  {
    name: 'reports',
    path: 'reports',
    params: ':plateNo',
    load: () => import('./reports.page'),
    pane: () => import('./rir-reports/rir-reports.component'),
  },
  { name: 'reports-form', path: 'reports-form', load: () => import('./reports-form/reports-form.page') },
];
