import type { Screen } from '../services/screens';

/** A dealer's screen at its first address; `routes.ts` adds the others. */
const screen = (path: string, load: Screen['load'], more: Partial<Screen> = {}): Screen => ({
  name: `dealer ${path}`,
  path: `tabs-login/${path}`,
  serves: 'dealer',
  load,
  ...more,
});

export const screens: Screen[] = [
  screen('dealarlogin/login', () => import('./login/login.page'), { free: true }),
  screen('new-dashboard', () => import('./new-dashboard/new-dashboard.page')),
  screen('profile-detail', () => import('./profile-detail/profile-detail.page')),
];
