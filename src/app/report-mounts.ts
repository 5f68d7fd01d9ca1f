import type { UrlMatcher } from '@angular/router';

/**
 * A report's result opens at the address of the page it was run from, followed by the report's key. These are the
 * pages; a star stands for any parameter.
 */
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

/** Matches the address of such a page with one more part at the end. */
export const belowScreens: UrlMatcher = segments => {
  const consumed = segments.slice(0, -1);
  const fits = (mount: readonly string[]) =>
    mount.length === consumed.length && mount.every((part, i) => part === '*' || part === consumed[i].path);
  return MOUNTS.some(fits) ? { consumed } : null;
};
