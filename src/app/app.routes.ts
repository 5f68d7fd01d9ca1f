import { inject } from '@angular/core';
import { type CanActivateFn, type CanMatchFn, RedirectCommand, type Route, Router, type Routes } from '@angular/router';
import { routes as dealerPlaces } from './delar-application/routes';
import { withChild } from './parent-app/chosen-child';
import { belowScreens } from './report-mounts';
import { screens } from './screens';
import { CommonService } from './services/common.service';
import { asksAgain, mayLeavePage } from './services/page-forms';
import type { Screen } from './services/screens';
import { PAGE, Session } from './services/session';
import { LOGINS } from './services/sessions/kinds';
import { SessionRenewal } from './services/sessions/session-renewal';
import { SHARE_LINK } from './services/shell/edition-origin';
import { Texts } from './services/texts';
import { Unsaved } from './services/unsaved';
import { startPage } from './start-page';

/**
 * What happens at an address without a screen: the user stays where they are and sees a message. If the app begins with
 * such an address, it opens the start page.
 */
const nowhere = () => {
  const router = inject(Router);
  const common = inject(CommonService);
  const session = inject(Session);
  return (url: string) => {
    if (session.shared()) return new Promise<never>(() => {}); // anything typed behind a share link reloads the page
    if (!router.navigated) return router.parseUrl('/');
    console.error(`No screen at ${url}`);
    void common.presentToast('There is no page at this address.');
    return false;
  };
};

/**
 * Whether the signed-in user may open a screen: it must be made for a fleet, a dealer or a parent as this user is. If
 * nobody is signed in, the matching login page is shown, and the address stays as it was typed.
 */
const admits =
  ({ serves, free }: Pick<Screen, 'serves' | 'free'> = {}): CanActivateFn =>
  async (_, { url }) => {
    const kind = serves ?? 'fleet';
    const router = inject(Router);
    const session = inject(Session);
    const refuse = nowhere();
    if (free === true || free?.()) return true;
    if (await inject(SessionRenewal).admit()) return session.kind() === kind ? true : refuse(url);
    // a screen that some users open without a login belongs to the fleet's login page
    return new RedirectCommand(router.parseUrl(LOGINS[free ? 'fleet' : kind]), { skipLocationChange: true });
  };

const granted =
  (key: string): CanActivateFn =>
  () =>
    inject(Session).menu().includes(key) ? true : inject(Router).parseUrl('/');

/**
 * Any unknown address, a share link among them. If a share link is typed while the app is open, the page has to reload.
 * A reload would end some logins: then the link opens in a new tab instead.
 */
const unknown: CanActivateFn = async (_, { url }) => {
  const common = inject(CommonService);
  const page = inject(PAGE);
  const session = inject(Session);
  const unsaved = inject(Unsaved);
  const { t } = inject(Texts);
  const refuse = nowhere();
  if (session.shared()) return true;
  if (!`#${url}`.startsWith(SHARE_LINK)) return refuse(url);
  if (!session.active() || session.remembered()) {
    unsaved.giveUp();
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

/** An address that lacks the screen's parameters does not match. */
const whole: CanMatchFn = ({ path, children }, segments) =>
  segments.length >= `${path}/${children![0].path}`.split('/').length;

/**
 * The parameters belong to a child route without a component: Angular would otherwise create a new page for each value.
 */
const route = ({ path, params, load, key, ...screen }: Screen, frame?: RegExp): Route => ({
  path: frame ? path!.replace(frame, '') : path,
  loadComponent: load,
  canActivate: [admits(screen), ...(key ? [granted(key)] : [])],
  canDeactivate: [mayLeavePage],
  runGuardsAndResolvers: asksAgain,
  ...(params && { canMatch: [whole], children: [{ path: params, children: [] }] }),
});

/** Addresses of screens inside a frame, such as the tab bar. Screens whose addresses only begin alike have no frame. */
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
