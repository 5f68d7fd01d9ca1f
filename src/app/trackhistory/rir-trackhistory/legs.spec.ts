/*
 * Checks how a track is cut into legs, and how their durations and distances are told. The helper
 * `track` builds points whose speed and place equal their index and whose way is 10 metres each,
 * so expected values can be counted from the position in the list.
 */
import { distanceText, legDuration, legsOf } from './legs';
import type { TimedPoint } from './loaded-track';

/**
 * Eleven in the evening, so that a leg starting 31 minutes later and ending after 76 crosses
 * midnight. Months count from 0: 9 is October.
 */
const START = new Date(2026, 9, 20, 23);
const later = (minutes: number) => new Date(+START + minutes * 60_000);
const END = later(1000);

/**
 * A track with one point a minute. A number stands for a stop of so many minutes, a text for a single point with this
 * status.
 */
function track(...entries: (number | string)[]): TimedPoint[] {
  let minute = 0;
  return entries.map((entry, i) => {
    const stops = typeof entry === 'number';
    const time = later(minute);
    // A stop has no length of its own. It lasts until the time of the next point, so its minutes
    // are added after its own time was taken.
    minute += stops ? entry : 1;
    return { time, place: { lat: i, lng: i }, speed: i, metres: 10, status: stops ? 'Stop' : entry };
  });
}
const moves = (count: number) => Array<string>(count).fill('Running');

describe('legs', () => {
  // Reads the colour from the leg and not from its card, so legs too short for a card are counted
  // too.
  const colors = (points: TimedPoint[], minutes: number) => legsOf(points, END, minutes).map(({ color }) => color);

  // The second row is a stop of 9 minutes 59 seconds: whole minutes are compared, so it counts as
  // 9 and cuts nothing. Sizes of 0, NaN or below 0 give no legs at all.
  it.each([
    [10, 10, 1],
    [10 - 1 / 60, 10, 0],
    [60, 60, 1],
    [30, 0, 0],
    [30, NaN, 0],
    [30, -5, 0],
  ])('a stop of %d minutes, cut at %d: %d', (stop, minutes, count) => {
    expect(colors(track('Running', stop, 'Running'), minutes)).toHaveLength(count);
  });

  it('don’t begin at the first or last point, or while the vehicle was towed', () => {
    expect(colors(track(20, 'Running', 20), 10)).toEqual([]);
    expect(colors(track('Running', 20, 'Towed', 'Running'), 10)).toEqual([]);
  });

  it('have the time, distance and highest speed between two stops, also past midnight', () => {
    // The first leg is points 1 to 46: highest speed 46, and 46 times 10 metres. It starts at
    // minute 31, when the vehicle leaves the stop. The last leg has its stop and 19 moves, just
    // the 20 places a card needs.
    const [first, last] = legsOf(track('Running', 30, ...moves(45), 30, ...moves(19)), END, 10);
    expect(first.card).toEqual({ color: 'grey', startTime: later(31), endTime: later(76), maxSpeed: 46, metres: 460 });
    expect(legDuration(first.card!)).toBe('0:45:0');
    expect(last.card).toMatchObject({ color: 'blue', endTime: END });
  });

  it('have no card if they are only a stop, or a short way at the end', () => {
    // The first of two adjoining stops is a leg of one point. The second has 18 moves after it, so
    // 19 places, one too few for a last leg.
    const legs = legsOf(track('Running', 30, 30, ...moves(18)), END, 10);
    expect(legs.map(({ card, places }) => [!!card, places.length])).toEqual([
      [false, 1],
      [false, 19],
    ]);
  });

  it('take their eight colours in turn', () => {
    const nine = Array(9).fill([20, 'Running']).flat();
    // The ninth leg has index 8, and 8 % 8 leads back to the first colour.
    expect(colors(track('Running', ...nine, 'Running'), 10)[8]).toBe('grey');
  });
});

test('a short way is told exactly', () => {
  // Zero is no fraction of a metre, so it stays "0" and doesn't become "0.000". From one metre on,
  // decimals are cut off, not rounded.
  expect([0, 0.4567, 12.9].map(distanceText)).toEqual(['0', '0.457', '12']);
});
