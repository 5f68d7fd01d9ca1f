/*
 * These tests cover how rows of alert rules are folded into one state per type. For a company, a
 * type is on only if all its rows are on, and its interval is the commonest one; for a single
 * vehicle, one row that is on is enough. The rows are built by a small helper that fills in only
 * the columns the code reads.
 */
import type { AlertToggleRow } from '../../interfaces/settings';
import { alertState, companyStates, vehicleStates } from './states';

/**
 * Each tuple becomes one row: the status first, then optionally the interval and the range. The
 * cast is needed because the other columns are left out.
 */
const rows = (
  alertType: string,
  ...values: [AlertToggleRow['status'], refInterval?: unknown, alertRange?: unknown][]
) =>
  values.map(([status, refInterval, alertRange]) => ({ alertType, status, refInterval, alertRange }) as AlertToggleRow);

// The first case mixes lower case with a status given as text, since types are upper-cased and
// statuses compared as numbers. In the last case there is no OVERSPEED row at all, so the lookup
// falls back to the state that is off.
test.each<[what: string, AlertToggleRow[], on: boolean]>([
  ['on for all', rows('overspeed', [1], [1], ['1']), true],
  ['off for one', rows('OVERSPEED', [1], [0], [1]), false],
  ['known to none', rows('TOWED', [1]), false],
])('a company’s alert that is %s', (_, all, on) => {
  expect(alertState(companyStates(all), 'OVERSPEED').on).toBe(on);
});

// On a tie the value seen last wins: in 15, 10, 15, 10 both occur twice and 10 comes last. The 0
// and the empty text are dropped before counting. With no rows the type is unknown, and its
// interval is empty.
test.each([
  [[10, 10, 15], '10'],
  [[10, 15], '15'],
  [[15, 10, 15, 10, 0, ''], '10'],
  [[12.6], '12'],
  [[], ''],
])('of the intervals %j the company has %j', (intervals, interval) => {
  const all = rows('IDLE', ...intervals.map(value => [1, value] as [number, unknown]));
  expect(alertState(companyStates(all), 'IDLE').interval).toBe(interval);
});

// The last fitting row supplies the limits. STOP takes 20 from a rule that is off, but IDLE skips
// its later 20 and keeps the 5 of the rule that is on, and NOOPTIME, with no rule on, has none.
// Only OVERSPEED keeps a fraction in the interval, 7.5, while its speed 80.4 is cut to 80.
test('a vehicle’s alert is on if one of its rules is; for idling, only such a rule has the interval', () => {
  const all = [
    ...rows('STOP', [0, 20]),
    ...rows('IDLE', [1, 5], [0, 20]),
    ...rows('NOOPTIME', [0, 30]),
    ...rows('Overspeed', [0, 7.5, '80.4']),
  ];
  expect(vehicleStates(all)).toEqual({
    STOP: { on: false, speed: '', interval: '20' },
    IDLE: { on: true, speed: '', interval: '5' },
    NOOPTIME: { on: false, speed: '', interval: '' },
    OVERSPEED: { on: false, speed: '80', interval: '7.5' },
  });
});
