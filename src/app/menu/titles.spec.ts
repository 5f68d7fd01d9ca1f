/*
 * Checks which granted entries the menu shows and in what order, which entry an address belongs
 * to, and that the icon list has both forms of every icon needed.
 */
import icons from '../components/icon/icons.json';
import { screens } from '../screens';
import { MENU, menuRows, titleOf } from './titles';

/**
 * `address` plays the part of the existing screens: an entry is shown if its own address starts
 * with it, so the default '/' lets all of them through.
 */
const titles = (granted: string[], address = '/') =>
  menuRows(granted, to => to.startsWith(address)).map(({ title }) => title);

test('shows the granted entries that exist, in its own order, with "Log out" at the end', () => {
  expect(titles(['Log out', 'Sales report', 'Alerts', 'Delete', 'Dashboard'])).toEqual([
    'Dashboard',
    'Alerts',
    'Log out',
  ]);
  expect(titles(['Log out', 'Alerts', 'Dashboard'], '/tabs/members')).toEqual(['Dashboard', 'Log out']);
  expect(titles(['Log out', 'poc-geolocation', 'Trip'])).toEqual(['Trip', 'poc-geolocation', 'Log out']);
});

test.each([
  ['/tabs/gridview/Vin', 'Grid view'],
  ['/trip-summary/VIN/CRL00486', 'Trip'],
  ['/device', 'Device Debug'],
  ['/device-activation', undefined],
  ['/detail-view', undefined],
  ['/ticket-conversation', null],
  ['/student-dashboard', null],
])('%s belongs to the entry %s', (address, title) => expect(titleOf(address)).toBe(title));

test('every entry whose screen exists has its icons', () => {
  // A screen with an empty path is left out, because every address starts with '/' and would match
  // it.
  const shown = MENU.filter(({ address }) => screens.some(({ path }) => path && address?.startsWith(`/${path}`)));
  const needed = shown.flatMap(({ icon }) => [icon, `${icon}-fill`]);
  expect(needed.filter(icon => !icons.includes(icon))).toEqual([]);
});
