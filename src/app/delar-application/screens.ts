/*
 * Describes the dealer's screens as a list, each with a function that imports its page only when
 * called, so that the pages stay out of the first download. `screen` builds an entry from a short
 * path, and `routes.ts` goes through the finished list to derive redirects from it.
 */
import { inject } from '@angular/core';
import { app } from '../../environments/environment';
import { Newcomer } from '../services/sessions/newcomer';
import type { Screen } from '../services/screens';

/** A dealer's screen with its own address. `routes.ts` adds the other addresses that lead there. */
const screen = (path: string, load: Screen['load'], more: Partial<Screen> = {}): Screen => ({
  name: `dealer ${path}`,
  path: `tabs-login/${path}`,
  serves: 'dealer',
  load,
  ...more,
});

/**
 * For "stocks", the name is "dealer stocks" and the path "tabs-login/stocks"; a changed path
 * therefore changes the name too. Options are spread last and would replace such a common part.
 * Parameters stay out of the path, and `routes.ts` joins both to
 * "tabs-login/assert-status-list/:type". Where `free` is a function, it calls `inject`, so it must
 * run in an injection context, and it reads the number at that time, not when this list is built.
 */
export const screens: Screen[] = [
  screen('dealarlogin/login', () => import('./login/login.page'), { free: true }),
  screen('new-dashboard', () => import('./new-dashboard/new-dashboard.page')),
  screen('dashboard/add-company', () => import('./add-company/add-company.page'), {
    // in this edition, people register here with a phone number that has no account yet
    ...(app.appName === 'Tavrel' && { free: () => !!inject(Newcomer).number() }),
  }),
  screen('vehicle-creation', () => import('./vehicle-creation/vehicle-creation.page')),
  screen('device-commands', () => import('./device-commands/device-commands.page')),
  screen('profile-detail', () => import('./profile-detail/profile-detail.page')),
  screen('dashboard', () => import('./dashboard/dashboard.page')),
  screen('company-vehicle', () => import('./company-vehicle/company-vehicle.page')),
  screen('assert-status-list', () => import('./new-dashboard/assert-status-list/assert-status-list.page'), {
    params: ':type',
  }),
  screen('add-delar', () => import('./add-delar/add-delar.page')),
  screen('stock-uploader', () => import('./stock-uploader/stock-uploader.page')),
  screen('stocks', () => import('./stocks/stocks.page')),
  screen('device-activation', () => import('./device-activation/device-activation.page')),
  screen('subscription', () => import('./subscription/subscription.page')),
  screen(
    'subscription/SusbscriptionReportComponent',
    () => import('./subscription/subscription-report/last-list.page'),
  ),
  screen('sales-report', () => import('./sales-report/sales-report.page')),
  screen('delar-report', () => import('./delar-report/delar-report.component')),
  screen('check-imei', () => import('./check-imei/check-imei.page')),
  screen('asset-search', () => import('./asset-search/asset-search.component')),
];
