/*
 * Checks the records that BusTripsApi sends for trips and stops, and how it judges the replies.
 * The api function builds the service on a stub that answers with one given reply, whichever
 * request is made. Saving yields 'done', 'refused' or 'away', whereas deleting yields an Outcome
 * with a text.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import type { BusStopRecord, RouteTripRecord } from '../../interfaces/school';
import { AjaxService } from '../../services/ajax.service';
import { signIn } from '../../services/testing/sign-in';
import { BusTripsApi } from './bus-trips-api';

/**
 * The end time is left empty to show that such a field is dropped from the record.
 */
const entries = {
  routetype: 'Olaya',
  plateNo: 'SCH 1001',
  type: 'PickUp',
  tripName: 'Olaya morning',
  tripStarttime: '06:30:00',
  tripEndtime: '',
};
const stop = { stopPointId: 3, stopName: 'Olaya Gate', arrivalTime: '06:40:00', latlng: '' } as BusStopRecord;

function api(reply: unknown) {
  const answer = vi.fn((..._: unknown[]) => of(reply));
  // Reading, saving and the two kinds of deletion share one mock, so sent gives the arguments of
  // the latest request of any kind.
  const ajax = {
    ajaxGet: answer,
    ajaxPostWithString: answer,
    ajaxDeleteWithString: answer,
    ajaxDeleteWithBody: answer,
  };
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: ajax }] });
  signIn();
  return { trips: TestBed.inject(BusTripsApi), sent: () => answer.mock.lastCall! };
}

test('a new trip is sent with the company as its author, a change with the user; empty fields are left out', async () => {
  const { trips, sent } = api('');
  // Takes the empty end time out of the expected record; toEqual would fail if it were still sent
  // as an empty text.
  const { tripEndtime: _, ...filled } = entries;
  const school = { schoolId: 'centralregion', branchId: 'centralregion' };
  await firstValueFrom(trips.saveTrip(entries));
  expect(sent()[1]).toEqual({ ...school, ...filled, emailId: 'demo', lastUpdBy: 'centralregion' });
  await firstValueFrom(trips.saveTrip(entries, 7));
  // A change has the trip's id and no emailId, and lastUpdBy now holds the user.
  expect(sent()[1]).toEqual({ ...school, ...filled, tripId: 7, lastUpdBy: 'demo' });
});

test('a new stop always has an empty position, a changed one keeps its own', async () => {
  const { trips, sent } = api('');
  const written = { stopName: 'Olaya Gate', arrivalTime: '06:40:00', orderNo: '1', lastUpdBy: 'demo' };
  await firstValueFrom(trips.addStop(stop, 7));
  // The empty latlng has to be there although empty values are otherwise removed. The key SchoolId
  // has a capital S when a stop is added, but not when it is changed.
  expect(sent()[1]).toEqual({
    ...written,
    SchoolId: 'centralregion',
    branchId: 'centralregion',
    latlng: '',
    tripId: 7,
  });
  // The first argument holds the entries, the second the stop as it was. The position is taken
  // from the second: 24.7,46.7 is sent, not the empty one of the entries.
  await firstValueFrom(trips.updateStop(stop, { ...stop, latlng: '24.7,46.7' }));
  const school = { schoolId: 'centralregion', branchId: 'centralregion' };
  expect(sent()[1]).toEqual({ ...written, ...school, stopPointId: 3, latlng: '24.7,46.7' });
});

// The reply is compared as a whole text and not parsed, so a single space after the colon makes it
// a refusal. The confirmation of a change does not count for an addition either.
test.each([
  ['{"message":"Added Successfully"}', 'done'],
  ['{"message": "Added Successfully"}', 'refused'],
  ['{"message":"Updated Successfully"}', 'refused'],
  [null, 'away'],
])('a trip is added when the server says exactly so: %s', async (reply, result) => {
  expect(await firstValueFrom(api(reply).trips.saveTrip(entries))).toBe(result);
});

test.each([
  ['{"message":"Updated Successfully"}', 'done'],
  ['{"message":"Not updated"}', 'refused'],
  [null, 'away'],
])('a changed stop is told apart from a refused one, and from no answer: %s', async (reply, result) => {
  expect(await firstValueFrom(api(reply).trips.updateStop(stop, stop))).toBe(result);
});

// The word deleted is in all three replies, but it counts only as plain text that came with status
// 200: a JSON string fails, and so does status 500.
test.each([
  ['a plain text', { status: 200, statusText: '', url: '', error: { text: 'deleted' } }, true],
  ['a text in JSON', 'deleted', false],
  ['an error', { status: 500, statusText: 'OK', url: '', error: { text: 'deleted' } }, false],
])('a trip is deleted when the server answers with %s', async (_, reply, saved) => {
  const { trips, sent } = api(reply);
  const tell = saved ? 'Deleted successfully' : 'Try again';
  expect(await firstValueFrom(trips.deleteTrip({ tripId: 7 } as RouteTripRecord))).toEqual({ done: saved, tell });
  expect(sent()[0]).toMatch(/deleteRoute\?tripid=7$/);
});

test('the stops of a trip include those that belong to no trip', async () => {
  // Ids are compared as text, so '7' belongs to trip 7. The stop of trip 8 is dropped, and the one
  // without a trip stays.
  const stops = [{ stopPointId: 1, tripId: '7' }, { stopPointId: 2, tripId: 8 }, { stopPointId: 3 }];
  expect(await firstValueFrom(api(stops).trips.stops(7))).toEqual([stops[0], stops[2]]);
});
