import type { Screen } from '../services/screens';

/** The school's office. Children's data: each page opens only for a login whose menu holds its key. */
export const screens: Screen[] = [
  {
    name: 'route-trip',
    path: 'route-trip',
    key: 'Route n Trip',
    load: () => import('./route/route-trip.page'),
  },
  {
    name: 'excel-validation',
    path: 'excel-validation',
    key: 'Excel validation',
    load: () => import('./excel-validation/excel-validation.page'),
  },
];
