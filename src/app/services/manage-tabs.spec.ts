/*
 * Checks which tabs `ManageTabs` grants for a stored menu, a server's own key names and a list of
 * existing screens.
 */
import { TestBed } from '@angular/core/testing';
import { settings } from '../../environments/settings';
import { ManageTabs } from './manage-tabs';
import { SCREENS } from './screens';
import { stored } from './stored';

const load = () => Promise.reject(new Error('not shown here'));

test.each([
  ['that is granted and exists', '["simsManage","usersManage"]', undefined, ['simsManage']],
  ['by the name that its server has for it', '["cards","simsManage"]', { simsManage: 'cards' }, ['simsManage']],
  ['but none where the rights are damaged', '["simsMan', undefined, []],
])('"Manage" offers a tab %s', (_, menu, manageKeys, keys) => {
  // Neither side is enough alone: `devicesManage` has a screen but no right, and `usersManage` has
  // a right but no screen.
  const screens = [
    { name: 'devicesManage', load },
    { name: 'simsManage', load },
  ];
  TestBed.configureTestingModule({ providers: [{ provide: SCREENS, useValue: screens }] });
  stored('mainMenu').set(menu);
  settings.manageKeys = manageKeys;
  const tabs = TestBed.inject(ManageTabs);
  expect(tabs.granted().map(({ key }) => key)).toEqual(keys);
  // Shared by all tests, so the names must not stay.
  settings.manageKeys = undefined;
});
