/*
 * Lists the geolocation page, whose code is imported when load is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'poc-geolocation', path: 'poc-geolocation', load: () => import('./poc-geolocation.page') },
];
