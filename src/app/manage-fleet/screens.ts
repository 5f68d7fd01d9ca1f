import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'manage-fleet', path: 'manage-fleet', params: ':pagecomp', load: () => import('./manage-fleet.page') },
];
