/*
 * Checks how periods are worked out from a name, read from a link or a list of trips, and how
 * times of day are written. All dates lie in October 2026 in local time.
 */
import { linkedPeriod, periodOf, tripRows, twelveHours } from './periods';

const at = (day: number, ...clock: number[]) => new Date(2026, 9, day, ...(clock as [number]));

// "Today" ends at the given moment, not at midnight. Eight hours before three in the morning is
// 19:00 on the day before.
test.each([
  ['Today', at(20), at(20, 3)],
  ['Yesterday', at(19), at(19, 23, 59, 59)],
  ['8hrs', at(19, 19), at(20, 3)],
] as const)('%s, at three in the morning', (name, from, to) => {
  expect(periodOf(name, at(20, 3))).toEqual({ from, to });
});

test('a link names its period with a T or with a blank', () => {
  const period = { from: at(19, 22), to: at(20, 6) };
  expect(linkedPeriod('2026-10-19T22:00:00#2026-10-20T06:00:00')).toEqual(period);
  expect(linkedPeriod('2026-10-19%2022:00:00#2026-10-20%2006:00:00')).toEqual(period);
  // With both dates empty there is no period, and the result is null instead of invalid dates.
  expect(linkedPeriod('#')).toBeNull();
});

test('texts that are no trips are left out, and a missing start or end stays empty', () => {
  // "soon" has no separator and is dropped. The last text has an empty start, which becomes null;
  // LoadedTrack then uses the start of the searched period.
  const rows = tripRows(['2026-10-20 04:01:18#2026-10-20 06:23:42', 'soon', '#2026-10-20 06:23:42']);
  expect(rows).toEqual([
    { from: at(20, 4, 1, 18), to: at(20, 6, 23, 42) },
    { from: null, to: at(20, 6, 23, 42) },
  ]);
  expect(tripRows({})).toEqual([]);
});

test('noon is 12 PM and midnight 12 AM', () => {
  expect([at(20), at(20, 12, 5), at(20, 16, 1, 8)].map(twelveHours)).toEqual([
    '12:00:00 AM',
    '12:05:00 PM',
    '4:01:08 PM',
  ]);
});
