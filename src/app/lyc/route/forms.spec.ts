/*
 * Tests the trip form and the bus stop form through their form objects instead of their inputs on
 * the page. open() builds either component around a fake BusTripsApi and returns its entries, the
 * spies and a reader for the last toast. The tests then set fields, submit, and compare what
 * reached saveTrip or addStop with what the user was told.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { Form } from '../../components/record-form/form';
import type { BusStopRecord, RouteTripRecord } from '../../interfaces/school';
import { FakeCommon } from '../../services/testing/fake-common';
import { BusTripsApi } from './bus-trips-api';
import RouteAddtionalComponent from './route-addtional.component';
import RouteFormComponent from './route-form.component';

/**
 * The start time has neither a leading zero nor seconds, so a test can tell a time that is sent
 * back as it came from one that was rewritten.
 */
const trip = {
  tripId: 7,
  routetype: 'Olaya',
  plateNo: 'SCH 1001',
  type: 'PickUp',
  tripName: 'Olaya morning',
  tripStarttime: '6:30',
  tripEndtime: '07:30:00',
} as RouteTripRecord;
const stop = { stopPointId: 3, stopName: 'Olaya Gate', arrivalTime: '06:40:00', latlng: '24,46' } as BusStopRecord;

/**
 * `saved` sets the answer of all three writes at once, 'done' or 'refused'. Whether the form adds
 * or changes depends on `value` alone.
 */
function open(form: Type<unknown>, value: unknown, saved = true) {
  const common = new FakeCommon();
  const result = saved ? 'done' : 'refused';
  const api = {
    routeNames: () => of(['Olaya']),
    plates: () => of(['SCH 1001']),
    tripTypes: () => of(['PickUp']),
    stopNames: () => of(['Olaya Gate']),
    trips: () => of([trip]),
    stops: () => of([stop]),
    saveTrip: vi.fn((..._: unknown[]) => of(result)),
    addStop: vi.fn((..._: unknown[]) => of(result)),
    updateStop: vi.fn((..._: unknown[]) => of(result)),
  };
  TestBed.configureTestingModule({ providers: [common.provider, { provide: BusTripsApi, useValue: api }] });
  const fixture = TestBed.createComponent(form);
  fixture.componentRef.setInput('value', value);
  const entries = (fixture.componentInstance as { form: Form<Record<string, string>> }).form;
  // `said` is a function because the toast has to be looked up after the submit, not when the form
  // is opened.
  return { api, entries, fixture, said: () => common.presentToast.mock.lastCall?.[0] };
}

test('a changed trip keeps the times that were not edited; a typed time gets seconds', async () => {
  const { api, entries } = open(RouteFormComponent, { ...trip, submit: 'available' });
  entries.at('tripEndtime').set('07:45');
  expect(await entries.submit()).toBe(true);
  const [sent, id] = api.saveTrip.mock.lastCall!;
  expect([sent, id]).toEqual([expect.objectContaining({ tripStarttime: '6:30', tripEndtime: '07:45:00' }), 7]);
});

test('a trip that ends before it begins is not sent; one that the server refuses asks for other values', async () => {
  const { api, entries, said } = open(RouteFormComponent, { ...trip, submit: 'available' }, false);
  // 06:15 lies before the stored start of 6:30, so the fault lands on the end time and saveTrip
  // gets no call. The 07:45 below passes that check and gets as far as the server's refusal.
  entries.at('tripEndtime').set('06:15');
  expect(await entries.submit()).toBe(false);
  expect([entries.at('tripEndtime').fault(), api.saveTrip.mock.calls]).toEqual(['It ends before it begins.', []]);
  entries.at('tripEndtime').set('07:45');
  await entries.submit();
  expect(said()).toBe('Please check the values');
});

test('only a record that is marked as available is changed: the others are new', async () => {
  const { api, entries } = open(RouteFormComponent, trip);
  // Without the mark the form takes nothing from the record and starts empty, so the required
  // fields have to be filled here.
  for (const [key, value] of Object.entries(trip)) entries.at(key).set(String(value));
  await entries.submit();
  expect(api.saveTrip.mock.lastCall![1]).toBeUndefined();
});

test('the hours of a stop’s trip stand below its time', () => {
  const { entries, fixture } = open(RouteAddtionalComponent, 7);
  const note = () => entries.at('arrivalTime').field().note;
  expect(note()).toBeUndefined();
  // "07:30:00" loses its seconds in the note, while "6:30" has none to lose and stays whole.
  fixture.componentRef.setInput('trip', trip);
  expect(note()).toBe('The trip runs from 6:30 to 07:30.');
});

test.each([
  ['added', 7, true, ' Added successfully.'],
  ['not added', 7, false, 'Please check the values.'],
  ['changed', { ...stop, submit: 'available' }, true, 'Updated successfully.'],
  ['not changed', { ...stop, submit: 'available' }, false, 'Please check the values.'],
])('a stop is %s', async (_, value, saved, says) => {
  const { api, entries, fixture, said } = open(RouteAddtionalComponent, value, saved);
  fixture.componentRef.setInput('trip', trip);
  entries.at('stopName').set('School');
  // Properties are evaluated in order: the submit has finished before the toast and unsaved() are
  // read, so `saved` has to stay first.
  expect({
    saved: await entries.submit(),
    says: said(),
    unsaved: entries.unsaved(),
  }).toEqual({
    saved,
    says,
    unsaved: !saved,
  });
  // Only the name was set, so the time sent is the default that the form gives a new stop.
  if (value === 7) expect(api.addStop).toHaveBeenCalledWith({ stopName: 'School', arrivalTime: '00:00:00' }, 7);
});
