/*
 * Follows one choice through a reload, a change of parent and a sign-out, with a fake ParentApi
 * whose list can be replaced. TestBed.tick() runs the pending effects after each change, before
 * the results are read.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { StudentCardRecord } from '../interfaces/parent';
import { Session } from '../services/session';
import { ChosenChild } from './chosen-child';
import { ParentApi } from './parent-api';

const child = (studentName: string, dashboardVin: string, stin?: string) =>
  ({ studentName, dashboardVin, stin }) as StudentCardRecord;

test('the chosen child has the bus that the school has sent now, and is forgotten when another parent signs in', async () => {
  const children = vi.fn(() => of([child('Ali', 'morning'), child('Sara', 'morning', '7')]));
  TestBed.configureTestingModule({ providers: [{ provide: ParentApi, useValue: { children } }] });
  const session = TestBed.inject(Session);
  const chosen = TestBed.inject(ChosenChild);
  session.open('parent', { company: '0551234567', user: '0551234567' });
  TestBed.tick();
  for (const name of ['Ali', 'Sara']) {
    chosen.choose(chosen.children().value!.find(({ studentName }) => studentName === name)!);
    expect(chosen.card()).toMatchObject({ studentName: name, dashboardVin: 'morning' });
  }

  // The order of the children is reversed as well: Sara must be found by her id and not by her
  // place in the list.
  children.mockReturnValue(of([child('Sara', 'afternoon', '7'), child('Ali', 'afternoon')]));
  chosen.children.again();
  TestBed.tick();
  expect(chosen.card()).toMatchObject({ studentName: 'Sara', dashboardVin: 'afternoon' });

  session.open('parent', { company: '0557654321', user: '0557654321' });
  TestBed.tick();
  expect(chosen.card()).toBeNull();
  await session.forget();
  TestBed.tick();
  // The three calls are the first sign-in, again() and the second sign-in. Signing out adds none.
  expect(children, 'nobody is asked about a parent who has left').toHaveBeenCalledTimes(3);
});
