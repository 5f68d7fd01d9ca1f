/*
 * Tests how a track is put together from one request per date. Each test passes the replies in the
 * order of the dates and gets back the points and the requested addresses.
 */
import { TestBed } from '@angular/core/testing';
import { delay, of } from 'rxjs';
import type { TrackedPoint } from '../../domain/track';
import { AjaxService } from '../ajax.service';
import { TrackLoader } from './track-loader';

const point = (timeStamp: string) => ({
  latitude: 24.7,
  longitude: 46.7,
  speed: 40,
  odometer: 100,
  vehicleStatus: 'Running',
  timeStamp,
});
/**
 * These two are twenty minutes apart but on different dates, so they come from different requests.
 */
const evening = point('2026-10-19 11:50:00 PM');
const morning = point('2026-10-20 12:10:00 AM');

/** Asks for a night, whose second date is answered first. */
async function night(...replies: unknown[]) {
  // A reply is assigned when its request is made, but the one for 10-19 arrives 5 ms later, so
  // arrival and date order differ.
  const ajaxGet = vi.fn((url: string) => of(replies.shift()).pipe(delay(url.includes('10-19') ? 5 : 0)));
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: { ajaxGet } }] });
  const points = await new Promise<readonly TrackedPoint[] | null>(resolve =>
    TestBed.inject(TrackLoader)
      .points('A&B', new Date(2026, 9, 19, 19), new Date(2026, 9, 20, 3))
      .subscribe(resolve),
  );
  return { points, asked: ajaxGet.mock.calls.map(([url]) => url) };
}

test('a period over midnight takes two requests, and its points are in order', async () => {
  const { points, asked } = await night({ routeGeometry: [evening] }, { routeGeometry: [morning] });
  expect(points?.map(({ time }) => time?.getHours())).toEqual([23, 0]);
  // The & in the id is escaped, or it would end the parameter.
  expect(asked[0]).toMatch(
    /\/device\/trackhistory\?vehicleNo=A%26B&fromDate=2026-10-19&fromtime=19%3A00%3A00&totime=23%3A59%3A59&entryPoint=\w*$/,
  );
  expect(asked[1]).toContain('fromDate=2026-10-20&fromtime=00%3A00%3A00&totime=03%3A00%3A00');
});

test('an empty reply means that the vehicle has not reported', async () => {
  expect((await night('', { routeGeometry: [morning] })).points).toHaveLength(1);
});

test('if one of the two requests fails, the whole track counts as failed', async () => {
  // The null for the second date discards the evening point too.
  expect((await night({ routeGeometry: [evening] }, null)).points).toBeNull();
});
