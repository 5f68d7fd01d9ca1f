import type { Routes } from '@angular/router';
import { screens } from './screens';

/** A dealer's screens answer at three places. */
const PLACES = ['tabs-login/', '', 'tabs-login/dealarlogin/'];
const OWN = /^tabs-login\/(dealarlogin\/)?/;

/** Where else a screen is looked for, and what comes there. */
const others = (path: string, screen: string): Routes =>
  PLACES.map(place => place + path)
    .filter(path => path !== screen)
    .map(path => ({ path, pathMatch: 'full', redirectTo: `/${screen}` }));

/** Each leads to the screen's own address, so that there is one living page of it, and one entry in the menu. */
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
