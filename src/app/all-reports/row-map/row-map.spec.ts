/*
 * Checks RowMap against a fake map, a fake CommonService and a track loader with prepared answers.
 * show() creates the component for one row and returns the fakes, so that the tests can compare
 * the calls the map received: flags, line, clearing and fitting. Further rows are set as a new
 * input on the same fixture.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { flag } from '../../domain/marker/track-pictures';
import type { TrackedPoint } from '../../domain/track';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { FakeCommon } from '../../services/testing/fake-common';
import { TrackLoader } from '../../services/vehicle/track-loader';
import { RowMap, type Where } from './row-map';

const at = (lat: number) => ({ lat, lng: 46 });
/**
 * A latitude of 0 makes a point without a place.
 */
const point = (lat: number) => ({ place: lat ? at(lat) : null }) as TrackedPoint;
/**
 * Months count from zero, so 9 is October. The drive runs past midnight, from 23:00 to 01:00.
 */
const drive: Where = {
  vin: 'V1',
  from: new Date(2026, 9, 19, 23),
  to: new Date(2026, 9, 20, 1),
  none: 'No data found',
};

async function show(where: Where, ...answers: (readonly TrackedPoint[] | null)[]) {
  const maps = new FakeMaps();
  const common = new FakeCommon();
  // Each load takes the next answer: a list of points, or null for a load that failed.
  const points = vi.fn(() => of(answers.shift()));
  const providers = [maps.provider, common.provider, { provide: TrackLoader, useValue: { points } }];
  TestBed.configureTestingModule({ providers });
  const fixture = TestBed.createComponent(RowMap);
  const closed = vi.fn();
  fixture.componentInstance.closed.subscribe(closed);
  // The input is required, so it has to be set before the first rendering.
  fixture.componentRef.setInput('where', where);
  await fixture.whenStable();
  return {
    maps,
    common,
    closed,
    fixture,
    page: fixture.nativeElement as HTMLElement,
    marks: () => maps.asked('addMarker').map(([place, , icon]) => [place, icon]),
  };
}

test.each([
  ['at the ends of the way', undefined, [24, 26]],
  ['where the trip says that it began and ended', [at(23), at(27)] as const, [23, 27]],
])('a drive is drawn whole, with flags %s', async (_, ends, flags) => {
  // The first point has no place, so four points give a line of three. With ends given, only the
  // flags move to 23 and 27; the line stays.
  const { maps, marks } = await show({ ...drive, ends }, [point(0), point(24), point(25), point(26)]);
  expect(marks()).toEqual([
    [at(flags[0]), flag('start')],
    [at(flags[1]), flag('end')],
  ]);
  expect(maps.asked('createLine')).toEqual([[[at(24), at(25), at(26)]]]);
  expect(maps.asked('fitBounds')).toHaveLength(1);
});

test('another place replaces the first one, and the map keeps the user’s zoom', async () => {
  const { maps, fixture } = await show({ at: at(24), as: 'start' });
  fixture.componentRef.setInput('where', { at: at(25), as: 'start' });
  await fixture.whenStable();
  const calls = maps.calls.map(([name]) => name);
  // Nothing follows the new marker, so the view is not fitted again. The single fitBounds below
  // stems from the first place.
  expect(calls.slice(calls.lastIndexOf('clearLayers'))).toEqual(['clearLayers', 'addMarker']);
  expect([maps.asked('loadMap').length, maps.asked('fitBounds').length]).toEqual([1, 1]);
});

test('if a drive has no points, the user is told and the map closes', async () => {
  // An empty list is an answer without points, unlike null in the next test, which is a failure.
  const { common, closed } = await show(drive, []);
  expect(common.presentToast.mock.calls).toEqual([['No data found']]);
  expect(closed).toHaveBeenCalledOnce();
});

test('if a drive can’t be loaded, the map offers to try again, and stays open', async () => {
  // Null answers the first load, and the two points wait for the retry.
  const { common, closed, page, fixture, marks } = await show(drive, null, [point(24), point(25)]);
  expect(page.textContent).toContain('The data did not load');
  expect([common.presentToast.mock.calls.length, closed.mock.calls.length]).toEqual([0, 0]);
  [...page.querySelectorAll('button')].find(button => button.textContent!.includes('Retry'))!.click();
  await fixture.whenStable();
  expect(marks()).toHaveLength(2);
});
