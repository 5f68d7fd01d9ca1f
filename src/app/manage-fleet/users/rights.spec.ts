/*
 * Tests the functions that translate between a user's stored menu and the ticks in the rights
 * tree. One small catalogue serves nearly all cases: `menuList` turns ticks into a menu,
 * `rightsTree` and `tickedOf` go the other way, and `turnedRights` finds the differences.
 */
import type { FeatureCatalogue } from '../../interfaces/users';
import { locks, treeRows } from '../../shared-mod/check-tree/tree';
import { isCatalogue, menuList, rightsTree, tickedOf, turnedRights } from './rights';

/**
 * Shows both forms of an entry. Under a list such as "Dashboard" nothing can be chosen, while an
 * object such as "Settings" maps the keys of rights to their labels.
 */
const catalogue: FeatureCatalogue = {
  default: ['Dashboard', 'Alerts', 'Settings', 'Manage'],
  Nonshow: ['Log out'],
  Dashboard: ['Current Vehicle Status'],
  Alerts: [],
  Settings: { Delete: 'Delete' },
  Manage: { VehicleAdvance: 'Vehicles', usersManage: 'Users' },
};
/**
 * What a menu contains without a single tick: the default entries except "Manage", the ones from
 * `Nonshow`, and what "Dashboard" lists.
 */
const ALWAYS = ['Dashboard', 'Alerts', 'Settings', 'Log out', 'Current Vehicle Status'];

describe('the rights of a user', () => {
  it.each([
    ['a manager keeps a tab, but never "Manage"', 'FleetManager', ['VehicleAdvance'], ['VehicleAdvance']],
    ['an administrator keeps "Manage" with its tabs', 'CompanyAdmin', ['usersManage'], ['Manage', 'usersManage']],
    ['an administrator without a tab has no "Manage"', 'CompanyAdmin', ['Delete'], ['Delete']],
    ['what the catalogue lacks is gone', 'FleetManager', ['Old report', 'ANNA/'], []],
  ])('%s', (_, roleName, ticked, more) => {
    // Both sides are sorted, because only the content matters here. "Manage" itself is never
    // ticked in these cases: it is added for an administrator with at least one of its tabs.
    expect(menuList(catalogue, { roleName }, ticked).sort()).toEqual([...ALWAYS, ...more].sort());
  });

  it('keep all other menu entries if the login has no "Manage"', () => {
    // "Manage" is missing both as a key and among the defaults. "Alerts" is no default here
    // either, so it isn't expected in the menu.
    const { Manage: _, ...without } = { ...catalogue, default: ['Dashboard', 'Settings'] };
    expect(menuList(without, { roleName: 'FleetManager' }, ['Delete'])).toEqual([
      'Dashboard',
      'Settings',
      'Log out',
      'Current Vehicle Status',
      'Delete',
    ]);
  });

  it.each([
    ['CompanyAdmin', '["VehicleAdvance"]', ['Dashboard', 'Alerts', 'VehicleAdvance'], ['VehicleAdvance']],
    ['FleetManager', '["VehicleAdvance","Manage"]', ['Dashboard', 'Alerts'], ['VehicleAdvance']],
    ['FleetManager', '["VehicleAdv', ['Dashboard', 'Alerts'], []],
  ])('of a %s who holds %s lock %j', (roleName, mainMenu, locked, ticked) => {
    // `mainMenu` is JSON in a string. The third case is cut off in the middle and counts as a menu
    // without rights, instead of throwing an error.
    const user = { email: 'anna', roleName, mainMenu };
    const rows = treeRows(rightsTree(catalogue, user, key => key));
    const closed = locks(rows);
    // `locks` answers by position, so `closed[i]` belongs to `rows[i]`. "Dashboard" and "Alerts"
    // are locked in all three cases, and ticked although the stored menu doesn't name them.
    expect(rows.filter((_, i) => closed[i]).map(({ node }) => node.id)).toEqual(locked);
    expect(tickedOf(catalogue, user)).toEqual(['Alerts', 'Dashboard', ...ticked]);
  });

  it('sends the changed keys, but no titles', () => {
    // "Delete" was taken away and "VehicleAdvance" was added, so both are reported. "usersManage"
    // is in both lists and hasn't changed. "Alerts" is new, but a title.
    expect(turnedRights(catalogue, ['Delete', 'usersManage'], ['usersManage', 'VehicleAdvance', 'Alerts'])).toEqual([
      'Delete',
      'VehicleAdvance',
    ]);
  });

  // A reply may be empty, an error or a bare list. None of these may pass as a catalogue, or the
  // tree would be built from it.
  it.each([[''], [null], [{}], [{ error: 'down' }], [[]]])('can’t be read from %j', reply => {
    expect(isCatalogue(reply)).toBe(false);
  });
});
