/*
 * Picks the address to open first. Sessions other than fleet go straight to their fixed home; for
 * fleet users, the stored choice is looked up in the menu and may then be overridden. It calls
 * `inject`, so it must run in an injection context.
 */
import { inject } from '@angular/core';
import { app } from '../environments/environment';
import { MENU } from './menu/titles';
import { AppPlatform } from './services/platform/platform';
import { Screens } from './services/screens';
import { Session } from './services/session';
import { stored } from './services/stored';

const HOMES = { fleet: '/tabs/members/dashboard', dealer: '/tabs-login/new-dashboard', parent: '/student-dashboard' };
const GRID = '/tabs/gridview/All';

/** The page that opens first. It is stored as "dashboard", "gridView" or the title of a menu entry. */
export function startPage(): string {
  const { leads } = inject(Screens);
  const session = inject(Session);
  const home = HOMES[session.kind()];
  if (session.kind() !== 'fleet') return home;
  const wanted = stored('inItPage')();
  let page = MENU.find(({ title }) => title === wanted)?.address;
  // The later line wins: the device page beats the grid, and the grid beats the menu entry.
  if (app.appName === 'Tavrel' || wanted === 'gridView') page = GRID;
  if (inject(AppPlatform).desktop && session.menu().includes('Device Debug')) page = '/device';
  // A stored title that matches no menu entry leaves `page` undefined, which also ends at `home`.
  return page && leads(page) ? page : home;
}
