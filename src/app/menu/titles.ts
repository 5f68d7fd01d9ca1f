/** An entry of the menu. The server grants it by its title. */
export interface MenuRow {
  title: string;
  /** The text key: the title itself, unless the word has another meaning elsewhere. */
  text: string;
  icon: string;
  /** The address of its page. An entry without an address signs the user out. */
  address?: string;
}

const row = (title: string, icon: string, address?: string, text = title): MenuRow => ({ title, text, icon, address });

/** Every entry that a server can grant, in the order in which the menu shows them. */
export const MENU: readonly MenuRow[] = [
  row('Dashboard', 'house', '/tabs/members/dashboard'),
  row('Grid view', 'browsers', '/tabs/gridview/All'),
  row('Device Debug', 'gear-six', '/device'),
  row('Map view', 'map-trifold', '/tabs/mapview/All'),
  row('Track history', 'map-pin', '/trackhistory'),
  row('Alerts', 'warning', '/tabs/alerts/All'),
  row('Settings', 'gear-six', '/settings/All'),
  row('Manage', 'folder', '/generalform'),
  row('Maintanence', 'wrench', '/maintanence'),
  row('Reports', 'chart-bar', '/reports/null'),
  row('Trip', 'path', '/trip-summary/All/null'),
  row('Student details', 'student', '/student-details'),
  row('Class details', 'users-three', '/class-table'),
  row('Parent-details', 'users', '/parent-table'),
  row('Tag details', 'tag', '/tag-table'),
  row('Route n Trip', 'bus', '/route-trip'),
  row('Gate details', 'identification-card', '/gate-table'),
  row('Student attendance', 'clipboard-text', '/student-attendence'),
  row('School E&D', 'buildings', '/school-enable'),
  row('Excel validation', 'file-xls', '/excel-validation'),
  row('Broadcast sms', 'envelope-simple', '/broadcast-sms'),
  row('Change number', 'phone', '/change-number'),
  row('Log out', 'sign-out'),
  row('Home', 'house', '/tabs-login/new-dashboard'),
  row('Company', 'user', '/tabs-login/dashboard', 'menu.Company'),
  row('Vehicle creation', 'car', '/tabs-login/vehicle-creation'),
  row('Dealer creation', 'plus-circle', '/tabs-login/add-delar'),
  row('Report', 'chart-bar', '/tabs-login/delar-report', 'menu.Report'),
  row('Device activation', 'plugs-connected', '/tabs-login/device-activation'),
  row('Command', 'terminal-window', '/tabs-login/device-commands', 'menu.Command'),
  row('Stock uploader', 'cloud-arrow-up', '/tabs-login/stock-uploader'),
  row('Stocks', 'stack-simple', '/tabs-login/stocks'),
  row('Company creation', 'buildings', '/tabs-login/dashboard/add-company'),
  row('Subscription', 'bookmarks', '/tabs-login/subscription'),
  row('checkImei', 'barcode', '/tabs-login/check-imei'),
  row('Log-out', 'sign-out'),
  row('About', 'info', '/about'),
  row('Log-Out', 'sign-out'),
  row('poc-geolocation', 'crosshair-simple', '/poc-geolocation'),
];

/** The entries in a user's menu: those that are granted and have a screen, and at the end the one that signs out. */
export function menuRows(granted: readonly string[], leads: (address: string) => boolean) {
  const rows = MENU.filter(({ title }) => granted.includes(title));
  return [...rows.filter(({ address }) => address && leads(address)), ...rows.filter(({ address }) => !address)];
}

/**
 * Pages without an entry in the menu: those that the account button opens, those that are only reached by their
 * address, and the pages of a parent's children.
 */
const APART =
  /^\/(tabs-login\/)?(profile|ticket|diagnosis|camera|add-camera|home|list|entry|student-dashboard|parent-tab)\b/;

/**
 * The title of the menu entry that leads to a page, whatever the address has for parameters. If two entries match, the
 * one with the longer address counts. Null for pages that never have an entry, undefined for all others.
 */
export function titleOf(here: string) {
  if (APART.test(here)) return null;
  const ways = MENU.flatMap(({ title, address }) =>
    address ? { title, way: address.replace(/(\/(All|null))*$/, '/') } : [],
  );
  const fit = ways.filter(({ way }) => `${here}/`.startsWith(way)).sort((a, b) => b.way.length - a.way.length);
  return fit[0]?.title;
}
