import type { Routes } from '@angular/router';
import { screens } from './screens';

/** Links and stored addresses lead to a dealer's screens at three places. */
const PLACES = ['tabs-login/', '', 'tabs-login/dealarlogin/'];
const OWN = /^tabs-login\/(dealarlogin\/)?/;

/** Redirects from all places of this path to the screen's own address. */
const others = (path: string, screen: string): Routes =>
  PLACES.map(place => place + path)
    .filter(path => path !== screen)
    .map(path => ({ path, pathMatch: 'full', redirectTo: `/${screen}` }));

/**
 * Every other address redirects to the screen's own one. So Ionic keeps only one page of it, and the menu needs one
 * entry.
 */
export const routes: Routes = [
  ...screens.flatMap(({ path = '', params }) => {
    const address = params ? `${path}/${params}` : path;
    return others(address.replace(OWN, ''), address);
  }),
  // a device is given to a company in a dialog over the list
  ...others('dashboard/add-imei-company', 'tabs-login/dashboard'),
  // a device is renewed in a dialog over the list
  ...others('subscription/renewal', 'tabs-login/subscription'),
];
