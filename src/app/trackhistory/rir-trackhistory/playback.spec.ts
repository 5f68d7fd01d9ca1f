/*
 * Checks how `step` groups the points of a track and how slider positions map to intervals.
 */
import type { TimedPoint } from './loaded-track';
import { paceAt, type Played, step } from './playback';

const point = (speed: number, placed = true) =>
  ({ speed, metres: 100, place: placed ? { lat: 24, lng: 46 } : null }) as TimedPoint;

function steps(points: TimedPoint[]) {
  const counts: number[] = [];
  let played: Played = { count: 0, metres: 0 };
  while (played.count < points.length) {
    played = step(points, played);
    counts.push(played.count);
  }
  // Skipped points add their 100 metres too, so no distance is lost.
  expect(played.metres).toBe(100 * points.length);
  return counts;
}

test('each step goes to the next moving point with a position, and counts the skipped ones', () => {
  // The first point never ends a step, so step one runs on to the second point and counts 2. The
  // last step passes two standing points and goes from 3 to 6.
  expect(steps([0, 40, 40, 0, 0, 50].map(speed => point(speed)))).toEqual([2, 3, 6]);
  expect(steps([40, 0, 0].map(speed => point(speed)))).toEqual([3]);
  expect(steps([point(40), point(40, false), point(40, false), point(40)])).toEqual([4]);
  expect(steps([point(40)])).toEqual([1]);
});

test('the slider’s positions stand for four speeds', () => {
  expect([0, 62, 125, 126, 250, 500, 501, 1000].map(paceAt)).toEqual([1000, 1000, 1000, 500, 500, 125, 65, 65]);
});
