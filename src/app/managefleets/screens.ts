import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'generalform', path: 'generalform', load: () => import('./generalform/generalform.page') },
];
