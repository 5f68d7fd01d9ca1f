import { TestBed } from '@angular/core/testing';
import { ACTIONS } from './gridview-tab/actions/actions';
import { MENU } from './menu/titles';
import { screens } from './screens';
import { Screens, SCREENS } from './services/screens';

/** Menu entries and actions whose screen does not exist yet. If you add the screen, remove its address here. */
const AWAITED = ['/student-attendence'];

test('every menu entry and vehicle action has its screen, except for the listed ones', () => {
  TestBed.configureTestingModule({ providers: [{ provide: SCREENS, useValue: screens }] });
  const { has, leads } = TestBed.inject(Screens);
  const entries = MENU.flatMap(({ address }) => (address && !leads(address) ? [address] : []));
  const actions = Object.values(ACTIONS).flatMap(action =>
    'screen' in action && !has(action.screen) ? [action.screen] : [],
  );
  expect([...entries, ...actions]).toEqual(AWAITED);
});
