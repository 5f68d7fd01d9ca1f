/*
 * Runs the trip list in its grid form, for vehicle V1, against a faked TripsApi whose answers each
 * test decides. The dialogs are faked too: answers are queued on `common.ask` before `custom()` is
 * called, and the code under test takes them in that order. The tests then look at the cards
 * drawn, at the kind last asked for, or at how often `add` was called.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of } from 'rxjs';
import { TripsApi } from '../../components/trip-card/trips-api';
import { LostAnswers } from '../../services/server/lost-answers';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { openPage } from '../../services/testing/kept-page';
import { signIn } from '../../services/testing/sign-in';
import { vehicle } from '../../services/testing/vehicle';
import RirTripSummaryComponent from './rir-trip-summary.component';

const common = new FakeCommon();
const open = (api: object) => {
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideRouter([]),
      common.provider,
      new FakeFleet().provider,
      { provide: TripsApi, useValue: api },
    ],
  });
  signIn();
  return openPage(RirTripSummaryComponent, { vinGrid: true, gridLiveChange: vehicle('V1') });
};

it('loads the trips again when the user comes back to the page', async () => {
  const trips = [{ id: 1 }];
  // Each load gets a copy, so the later push shows only if the page really asks again.
  const { element, leave, enter } = await open({ list: () => of([...trips]) });
  await leave();
  trips.push({ id: 2 });
  await enter();
  expect(element.querySelectorAll('app-trip-card')).toHaveLength(2);
});

it.each([
  ['was added', 'active'],
  ['was refused', 'inactive'],
  ['may run, because its answer was lost', 'active'],
])('a new trip that %s: the list shows the trips that are %s', async (outcome, shown) => {
  const list = vi.fn((_kind: string) => of([]));
  common.ask.mockResolvedValueOnce('Custom').mockResolvedValueOnce('Ok');
  const add = () => {
    // A lost answer and a refusal both return false; only this count tells them apart.
    if (outcome.includes('lost')) TestBed.inject(LostAnswers).count++;
    return of(outcome === 'was added');
  };
  const { screen, settle } = await open({ list, add });
  await screen['custom']();
  await settle();
  expect(list.mock.lastCall![0]).toBe(shown);
});

it('asks before it starts another trip after a lost answer, until the running trips have loaded', async () => {
  let reached = false;
  const add = vi.fn(() => {
    TestBed.inject(LostAnswers).count++;
    return of(false);
  });
  // Null stands for a list that didn't come. An empty array is a real answer and clears the doubt
  // about the lost trip.
  const { screen, settle } = await open({ list: () => of(reached ? [] : null), add });
  const start = async (...answers: string[]) => {
    for (const answer of ['Custom', 'Ok', ...answers]) common.ask.mockResolvedValueOnce(answer);
    await screen['custom']();
    await settle();
  };
  await start();
  await start('Cancel');
  expect(add).toHaveBeenCalledTimes(1);
  await start('Send again');
  expect(add).toHaveBeenCalledTimes(2);
  reached = true;
  // The first start has already switched to the running trips, so this reloads the list that
  // settles the doubt.
  screen['trips'].again();
  await settle();
  await start();
  expect(add).toHaveBeenCalledTimes(3);
});
