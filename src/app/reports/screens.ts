import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'report-result',
    path: 'reports',
    params: ':plateNo/:key',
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
