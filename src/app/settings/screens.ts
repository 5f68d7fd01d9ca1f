/*
 * Describes the settings screen, whose page code is fetched only when load runs.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'settings', path: 'settings', params: ':type', load: () => import('./settings.page') },
];
