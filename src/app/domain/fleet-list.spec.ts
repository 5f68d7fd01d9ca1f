/*
 * Checks the search, the orders, the cutting and the choices of the vehicle list. The vehicles are
 * bare records with just the field under test. Some tests compare with `toBe`, because returning
 * the same array is part of what the functions promise.
 */
import type { LiveVehicleRecord } from '../interfaces/live';
import { cut, type FleetSort, searchPlates, sortVehicles, valuesOf } from './fleet-list';

const named = (...plates: (string | undefined)[]) => plates.map(plateNo => ({ plateNo }) as LiveVehicleRecord);

// The search " " isn't empty, so it does filter: its bare form is contained in each plate, and
// just the vehicle without a plate drops out.
test.each([
  ['ab 12', ['AB 12@,@أ ب 12', 'xAB1 2']],
  ['أب', ['AB 12@,@أ ب 12']],
  ['اب', ['AB 12@,@أ ب 12']],
  ['١٢', ['AB 12@,@أ ب 12', 'xAB1 2']],
  ['هج', ['KJ 9@,@هـ ج 9']],
  ['محمد', ['TIP@,@محمّد']],
  ['\u200fمُحمد\u200f', ['TIP@,@محمّد']],
  [' ', ['AB 12@,@أ ب 12', 'xAB1 2', 'KJ 9@,@هـ ج 9', 'TIP@,@محمّد']],
])('"%s" finds plates in both languages, whatever the blanks and digits', (search, found) => {
  const vehicles = named('AB 12@,@أ ب 12', undefined, 'xAB1 2', 'KJ 9@,@هـ ج 9', 'TIP@,@محمّد');
  expect(searchPlates(vehicles, search).map(({ plateNo }) => plateNo)).toEqual(found);
});

test('without a search every vehicle stays, also one without a plate', () => {
  const vehicles = named('A', undefined);
  expect(searchPlates(vehicles, '')).toBe(vehicles);
});

// Two values with equal rank show that sorting is stable, such as undefined and null for the
// battery. An empty GPS value must not be read as 0, which would put it first instead of last. For
// the watch mode, "123" contains a 1 but doesn't count as on.
test.each<[FleetSort, keyof LiveVehicleRecord, unknown[], unknown[]]>([
  ['battery', 'powerSupplyVoltage', ['ON', undefined, 'OFF', 'low', null], [undefined, null, 'OFF', 'low', 'ON']],
  ['gsm', 'gsmSignalStrength', ['21', 3, undefined, 0], [0, 3, '21', undefined]],
  ['gps', 'gps', [12, '', '9'], ['9', 12, '']],
  [
    'transmission',
    'timeStamp',
    ['2026-10-20 10:42:07', '', '2026-10-19 23:00:00'],
    ['2026-10-19 23:00:00', '2026-10-20 10:42:07', ''],
  ],
  ['subscription', 'warrantyExpiryDate', ['2027-01-02', '2026-12-31'], ['2026-12-31', '2027-01-02']],
  ['watchMode', 'watchmode', ['0', 1, '123', 'ON', '1'], [1, 'ON', '1', '0', '123']],
  ['noWatchMode', 'watchmode', [1, '0', 'ON'], ['0', 1, 'ON']],
])('sorts by %s; equal ones keep their order', (by, field, values, sorted) => {
  const vehicles = values.map(value => ({ [field]: value }) as unknown as LiveVehicleRecord);
  expect(sortVehicles(vehicles, by).map(vehicle => vehicle[field])).toEqual(sorted);
});

// Three vehicles with a limit of 3 are the border case: nothing is cut, so no copy is made.
test('a list is cut to the page’s length; a list that fits is returned as the same array', () => {
  const vehicles = named('A', 'B', 'C');
  expect(cut(vehicles, 2)).toEqual(vehicles.slice(0, 2));
  expect(cut(vehicles, 3)).toBe(vehicles);
});

test('a choice offers each value once, as it first appears', () => {
  expect(valuesOf(named('B', 'A', undefined, '', 'B'), ({ plateNo }) => plateNo)).toEqual(['B', 'A']);
});
