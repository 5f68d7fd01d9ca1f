import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'device',
    path: 'device',
    key: 'Device Debug',
    load: () => import('./device-raw-data/device-raw-data.page'),
  },
];
