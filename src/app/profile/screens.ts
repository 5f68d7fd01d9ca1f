/*
 * Lists the profile page, whose code is imported when load is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [{ name: 'profile', path: 'profile', load: () => import('./profile.page') }];
