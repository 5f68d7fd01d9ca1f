import { app } from '../../environments/environment';
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  {
    name: 'login',
    path: 'tabs-login/members/login',
    // in this edition, a phone number stands in place of company, name and password
    load: () => (app.appName === 'Tavrel' ? import('./phone-login/phone-login.component') : import('./login.page')),
    free: true,
  },
  { name: 'forgotpass-modal', load: () => import('./forgotpass-modal/forgotpass-modal.page') },
];
