import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'login', path: 'tabs-login/members/login', load: () => import('./login.page'), free: true },
];
