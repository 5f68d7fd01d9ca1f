/*
 * Feeds small handmade replies to the functions that prepare chart data and compares the rows they
 * return. The dates of the periods and the widths of the charts are checked in the same way.
 */
import type { LiveVehicleRecord } from '../interfaces/live';
import { CHARTS, spans } from './charts';
import { firstAndLastDay } from './periods';
import { alertTotals, buckets, peopleInZones, ranking, total } from './replies';

test('a ranking puts the largest first, of two equal ones the later', () => {
  // Rounded, '5:20' and '5:00' are both 5. The list is reversed before a stable sort, so C comes
  // before A. Only without rounding does D keep its 2.5.
  const reply = { A: '5:20', B: '12:05', C: '5:00', D: '2.5' };
  expect(ranking(reply, true).map(({ name, value }) => name + value)).toEqual(['B12', 'C5', 'A5', 'D2']);
  expect(ranking(reply).at(-1)).toEqual({ name: 'D', value: 2.5 });
});

test('ranges are sorted, and each has its vehicles', () => {
  // The range without a number stands in the middle on purpose: it must move to the end. Its empty
  // vehicle text must give an empty list, not a list with one empty id.
  const reply = {
    '100-150': { count: '1', vehicle: 'V1' },
    older: { count: 0, vehicle: '' },
    '0-50': { count: 2, vehicle: 'V2,V3' },
  };
  expect(buckets(reply)).toEqual([
    { name: '0-50', value: 2, vins: ['V2', 'V3'] },
    { name: '100-150', value: 1, vins: ['V1'] },
    { name: 'OLDER', value: 0, vins: [] },
  ]);
});

test('alerts add up over the parts of an answer, whether they come as numbers or as texts', () => {
  // Types keep the order in which they first appear, and a type with zero alerts keeps its row.
  const counts = alertTotals([{ OVERSPEED: 3, IDLE: '2', STOP: 0 }, { IDLE: 1 }]);
  expect(counts.map(({ type, value }) => type + value)).toEqual(['OVERSPEED3', 'IDLE3', 'STOP0']);
  expect(total(counts)).toBe(6);
});

test('a person is counted in each assigned work zone', () => {
  const person = (status: string, workZone?: string) =>
    ({ status, empDetails: workZone && { workZone } }) as LiveVehicleRecord;
  // The first person's 'null' matches no zone and is ignored. The second counts in both zones, the
  // third has a status that zones don't count, and the last has no zone.
  const people = [
    person('Working', '7#North,null'),
    person('Idle', '7#North,8#South'),
    person('Stop', '7#North'),
    person('Idle'),
  ];
  // North is listed twice with the same id. Both rows give the key '7#North', so only one row
  // comes out.
  const zones = [
    { id: 7, zone: 'North' },
    { id: 8, zone: 'South' },
    { id: 7, zone: 'North' },
  ];
  expect(peopleInZones(zones, people)).toEqual([
    { name: 'NORTH', values: [1, 1, 0, 0] },
    { name: 'SOUTH', values: [0, 1, 0, 0] },
  ]);
});

// February 2026 has 28 days, so 31 February would be 3 March, which is the start expected for '1
// Month'.
test.each([
  ['Current', '2026-03-31', '2026-03-31'],
  ['Yesterday', '2026-03-30', '2026-03-30'],
  ['Last 7 Days', '2026-03-24', '2026-03-31'],
  ['1 Month', '2026-03-03', '2026-03-31'],
] as const)('%s means the days from %s to %s', (period, fromDate, toDate) => {
  // Months count from 0, so 2 is March. One minute before midnight, the local date must still be
  // the 31st.
  expect(firstAndLastDay(period, new Date(2026, 2, 31, 23, 59))).toEqual({ fromDate, toDate });
});

test('if only a few charts are shown, they become wider and fill the rows', () => {
  // Picks charts by exact title; a title that CHARTS doesn't have would drop out silently and
  // change the widths.
  const of = (...titles: string[]) => spans(CHARTS.filter(({ title }) => titles.includes(title)));
  expect(spans(CHARTS)).toEqual({ alerts: 12, plain: 6 });
  expect(of('Current Vehicle Status', 'Alert Count Summery', 'Top 5 Power Fail', 'Top 5 Door Open')).toEqual({
    alerts: 18,
    plain: 9,
  });
});
