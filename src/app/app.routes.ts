import { inject } from '@angular/core';
import { type CanActivateFn, type CanMatchFn, RedirectCommand, type Route, Router, type Routes } from '@angular/router';
import { belowScreens } from './report-mounts';
import { screens } from './screens';
import { CommonService } from './services/common.service';
import type { Screen } from './services/screens';
import { Session } from './services/session';
import { SessionRenewal } from './services/sessions/session-renewal';
import { startPage } from './start-page';

const LOGIN = '/tabs-login/members/login';

/** Nothing of a fleet opens without a session. The shown address stays as it was typed. */
const signedIn: CanActivateFn = async () => {
  const login = new RedirectCommand(inject(Router).parseUrl(LOGIN), { skipLocationChange: true });
  return (await inject(SessionRenewal).admit()) || login;
};

const granted =
  (key: string): CanActivateFn =>
  () =>
    inject(Session).menu().includes(key) || inject(Router).parseUrl('/');

/**
 * An address without a screen changes nothing, and says so. The first one leads to the start page; a share link waits
 * for its vehicle.
 */
const unknown: CanActivateFn = (_, { url }) => {
  if (inject(Session).shared()) return true;
  const router = inject(Router);
  if (!router.navigated) return router.parseUrl('/');
  console.error(`No screen at ${url}`);
  void inject(CommonService).presentToast('There is no page at this address.');
  return false;
};

/** A screen with parameters has no address without them. */
const whole: CanMatchFn = ({ path, children }, segments) =>
  segments.length >= `${path}/${children![0].path}`.split('/').length;

/** A parameter stands in a child without a component, so that its values share one living page. */
const route = ({ path, params, load, free, key }: Screen, frame?: RegExp): Route => ({
  path: frame ? path!.replace(frame, '') : path,
  loadComponent: load,
  canActivate: [...(free ? [] : [signedIn]), ...(key ? [granted(key)] : [])],
  ...(params && { canMatch: [whole], children: [{ path: params, children: [] }] }),
});

/** Addresses inside a frame; the other ones that begin like them stand alone. */
const FRAMES = { tabs: /^tabs\//, logins: /^tabs-login\/(?=(members|dealarlogin|parent)\/)/ };
const addressed = screens.filter(screen => screen.path);
const inside = (frame: RegExp) => addressed.filter(({ path }) => frame.test(path!)).map(screen => route(screen, frame));

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: startPage },
  {
    matcher: belowScreens,
    canActivate: [signedIn],
    loadChildren: () => import('./all-reports/routes').then(m => m.routes),
  },
  {
    path: 'tabs',
    canActivate: [signedIn],
    loadComponent: () => import('./tabs/tabs.page'),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'members/dashboard' },
      { path: 'members/login', redirectTo: LOGIN },
      ...inside(FRAMES.tabs),
    ],
  },
  {
    path: 'tabs-login',
    loadComponent: () => import('./tabs-login/tabs-login.page'),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'members/login' },
      { path: 'members/dashboard', redirectTo: '/tabs/members/dashboard' },
      ...inside(FRAMES.logins),
    ],
  },
  ...addressed.filter(({ path }) => !Object.values(FRAMES).some(frame => frame.test(path!))).map(s => route(s)),
  { path: '**', canActivate: [unknown], children: [] },
];
