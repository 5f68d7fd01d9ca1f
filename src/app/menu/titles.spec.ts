import icons from '../components/icon/icons.json';
import { screens } from '../screens';
import { MENU, menuRows } from './titles';

const titles = (granted: string[], address = '/') =>
  menuRows(granted, to => to.startsWith(address)).map(({ title }) => title);

test('shows what is granted and exists, in the order of its own', () => {
  expect(titles(['Log out', 'Sales report', 'Alerts', 'Delete', 'Dashboard'])).toEqual([
    'Dashboard',
    'Alerts',
    'Log out',
  ]);
  expect(titles(['Log out', 'Alerts', 'Dashboard'], '/tabs/members')).toEqual(['Dashboard', 'Log out']);
});

test('every entry whose screen exists has its icons', () => {
  const shown = MENU.filter(({ address }) => screens.some(({ path }) => path && address?.startsWith(`/${path}`)));
  const needed = shown.flatMap(({ icon }) => [icon, `${icon}-fill`]);
  expect(needed.filter(icon => !icons.includes(icon))).toEqual([]);
});
