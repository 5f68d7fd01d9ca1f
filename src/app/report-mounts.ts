import type { UrlMatcher } from '@angular/router';

/** The screens below whose addresses a report's result answers by its key; a star stands for a parameter. */
const MOUNTS = [
  'reports/*',
  'tabs/alerts/*',
  'tabs/gridview/*',
  'tabs/mapview/*',
  'settings/*',
  'manage-fleet/*',
  'geofence/*/*',
  'trip-summary/*/*',
  'tabs/members/dashboard',
  'tabs-login/members/dashboard',
  'asset-info',
  'detail-view',
  'livetrack',
  'trackhistory',
  'nearby',
  'parent-tab/studentlivetrack',
  'expense-maintenance',
  'maintanence',
  'generalform',
  'profile',
  'device',
  'diagnosis-user',
  'ticket',
  'ticket-conversation',
].map(mount => mount.split('/'));

/** Takes the address of such a screen where one more part follows. */
export const belowScreens: UrlMatcher = segments => {
  const consumed = segments.slice(0, -1);
  const fits = (mount: readonly string[]) =>
    mount.length === consumed.length && mount.every((part, i) => part === '*' || part === consumed[i].path);
  return MOUNTS.some(fits) ? { consumed } : null;
};
