import { inject } from '@angular/core';
import { type CanActivateFn, type CanMatchFn, RedirectCommand, type Route, Router, type Routes } from '@angular/router';
import { routes as dealerPlaces } from './delar-application/routes';
import { withChild } from './parent-app/chosen-child';
import { belowScreens } from './report-mounts';
import { screens } from './screens';
import { CommonService } from './services/common.service';
import { mayLeavePage } from './services/page-forms';
import type { Screen } from './services/screens';
import { PAGE, Session } from './services/session';
import { LOGINS } from './services/sessions/kinds';
import { SessionRenewal } from './services/sessions/session-renewal';
import { LINK } from './services/shell/edition-origin';
import { Texts } from './services/texts';
import { startPage } from './start-page';

/** An address without a screen changes nothing, and says so. The first one leads to the start page. */
const nowhere = () => {
  const router = inject(Router);
  const common = inject(CommonService);
  const session = inject(Session);
  return (url: string) => {
    if (session.shared()) return new Promise<never>(() => {}); // whatever follows a share link loads the page anew
    if (!router.navigated) return router.parseUrl('/');
    console.error(`No screen at ${url}`);
    void common.presentToast('There is no page at this address.');
    return false;
  };
};

/**
 * A screen opens for sessions of its own kind; for others there is none at its address. Without a session the login that
 * fits comes in its place, and the shown address stays as it was typed.
 */
const admits =
  ({ serves, free }: Pick<Screen, 'serves' | 'free'> = {}): CanActivateFn =>
  async (_, { url }) => {
    const kind = serves ?? 'fleet';
    const router = inject(Router);
    const session = inject(Session);
    const refuse = nowhere();
    if (free === true || free?.()) return true;
    if (await inject(SessionRenewal).admit()) return session.kind() === kind || refuse(url);
    // a screen that some open without a login is theirs first
    return new RedirectCommand(router.parseUrl(LOGINS[free ? 'fleet' : kind]), { skipLocationChange: true });
  };

const granted =
  (key: string): CanActivateFn =>
  () =>
    inject(Session).menu().includes(key) || inject(Router).parseUrl('/');

/**
 * A share link waits for its vehicle. One that is typed into the page loads it anew; a login that would end with the
 * page keeps it, and the link gets a tab of its own.
 */
const unknown: CanActivateFn = async (_, { url }) => {
  const common = inject(CommonService);
  const page = inject(PAGE);
  const session = inject(Session);
  const { t } = inject(Texts);
  const refuse = nowhere();
  if (session.shared()) return true;
  if (!`#${url}`.startsWith(LINK)) return refuse(url);
  if (!session.active() || session.remembered()) {
    page.reload();
    return true;
  }
  const message = t('This link shows a shared track. It opens in a new tab, and you stay signed in here.');
  await common.ask({
    message,
    buttons: ['Cancel', 'Open the link'],
    opens: () => void open(`#${url}`, '_blank', 'noopener'),
  });
  return false;
};

/** A screen with parameters has no address without them. */
const whole: CanMatchFn = ({ path, children }, segments) =>
  segments.length >= `${path}/${children![0].path}`.split('/').length;

/** A parameter stands in a child without a component, so that its values share one living page. */
const route = ({ path, params, load, key, ...screen }: Screen, frame?: RegExp): Route => ({
  path: frame ? path!.replace(frame, '') : path,
  loadComponent: load,
  canActivate: [admits(screen), ...(key ? [granted(key)] : [])],
  canDeactivate: [mayLeavePage],
  ...(params && { canMatch: [whole], children: [{ path: params, children: [] }] }),
});

/** Addresses inside a frame; the other ones that begin like them stand alone. */
const FRAMES = { tabs: /^tabs\//, logins: /^tabs-login\/(?=\w+\/login$)/, child: /^parent-tab\// };
const addressed = screens.filter(screen => screen.path);
const inside = (frame: RegExp) => addressed.filter(({ path }) => frame.test(path!)).map(screen => route(screen, frame));

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: startPage },
  {
    matcher: belowScreens,
    canActivate: [admits()],
    loadChildren: () => import('./all-reports/routes').then(m => m.routes),
  },
  {
    path: 'tabs',
    canActivate: [admits()],
    loadComponent: () => import('./tabs/tabs.page'),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'members/dashboard' },
      { path: 'members/login', redirectTo: LOGINS.fleet },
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
  {
    path: 'parent-tab',
    canActivate: [admits({ serves: 'parent' }), withChild],
    loadComponent: () => import('./parent-app/parent-tab/parent-tab.page'),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'routmap' },
      { path: 'parent-tab', pathMatch: 'full', redirectTo: 'routmap' },
      ...inside(FRAMES.child),
    ],
  },
  { path: 'reports-form', redirectTo: '/reports/null' },
  { path: 'attendence-report', redirectTo: '/parent-tab/studentoverview/attendence-report' },
  ...addressed.filter(({ path }) => !Object.values(FRAMES).some(frame => frame.test(path!))).map(s => route(s)),
  ...dealerPlaces,
  { path: '**', canActivate: [unknown], children: [] },
];
