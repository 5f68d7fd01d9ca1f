/*
 * Checks that a fleet is built, updated and reconciled without changing an earlier one. The tests
 * share one `fleet` and derive others from it with `merge`, so they rely on it staying as it was
 * created. Where records or fleets must be shared rather than copied, they compare with `toBe`.
 */
import type { LiveVehicleRecord } from '../interfaces/live';
import { Fleet } from './fleet';

const record = (vin: string, status: string, more = {}) => ({ vin, status, ...more }) as LiveVehicleRecord;
/**
 * The counts given here contradict the three vehicles. Just their keys and the order of these are
 * used; the numbers are counted anew.
 */
const fleet = Fleet.of({
  liveDatas: { a: record('a', 'Running'), b: record('b', 'Running'), c: record('c', 'Stop') },
  statusCount: { Idle: 4, Running: 9, Total: 13 },
});

test('a complete frame without counts is counted, in the order of its own keys', () => {
  expect(Object.entries(fleet.statusCount)).toEqual([
    ['Idle', 0],
    ['Running', 2],
    ['Total', 3],
    ['Stop', 1],
  ]);
});

// "Towed" is new and goes to the end, while "Running" and the others keep their places, so a
// display of the counts doesn't jump.
test('a delta replaces known vehicles only, and leaves the fleet before it as it was', () => {
  const towed = record('b', 'Towed');
  const later = fleet.merge({ b: towed, x: record('x', 'Idle') });

  expect(later.list).toEqual([record('a', 'Running'), towed, record('c', 'Stop')]);
  expect(later.liveDatas).toEqual({ a: record('a', 'Running'), b: towed, c: record('c', 'Stop') });
  expect(later.vehicle('b')).toBe(towed);
  expect(later.vehicle('x')).toBeUndefined();
  expect(later.list[0]).toBe(fleet.list[0]);
  expect(Object.keys(later.statusCount)).toEqual(['Idle', 'Running', 'Total', 'Stop', 'Towed']);
  expect(fleet.vehicle('b')?.status).toBe('Running');
});

test('an answer undoes nothing that has changed since it was asked for, unless it has a newer report', () => {
  const at = (vin: string, status: string, timeStamp: string, more = {}) => record(vin, status, { timeStamp, ...more });
  const of = (...all: LiveVehicleRecord[]) =>
    Fleet.of({ liveDatas: Object.fromEntries(all.map(one => [one.vin, one])) });
  // Each vehicle is named after its case. "same" doesn't change after the question, so the answer
  // counts. "gone" is missing from the answer and stays away, although it has changed.
  const asked = of(...['same', 'parked', 'locked', 'left', 'gone'].map(vin => at(vin, 'Running', '10:00')));
  const now = asked.merge({
    parked: at('parked', 'Stop', '10:02'),
    locked: at('locked', 'Locked', '10:00', { reportedAt: 2 }),
    left: at('left', 'Stop', '10:01'),
    gone: at('gone', 'Stop', '10:02'),
  });
  // "parked" has an older report here (10:01 against 10:02) and loses, "left" has a newer one
  // (10:03 against 10:01) and wins. "locked" has the same time in both: the live status stays, but
  // `reportedAt` comes from the answer.
  const answer = of(
    at('new', 'Idle', '10:01'),
    at('same', 'Idle', '10:00'),
    at('parked', 'Running', '10:01'),
    at('locked', 'Running', '10:00', { reportedAt: 1 }),
    at('left', 'Running', '10:03'),
  );
  expect(answer.upToDate(asked, now).list).toEqual([
    at('new', 'Idle', '10:01'),
    at('same', 'Idle', '10:00'),
    at('parked', 'Stop', '10:02'),
    at('locked', 'Locked', '10:00', { reportedAt: 1 }),
    at('left', 'Running', '10:03'),
  ]);
});

// Returning the same object lets a caller see by identity that nothing has changed.
test('a delta without a known vehicle is no new fleet', () => {
  expect(fleet.merge({ x: record('x', 'Idle') })).toBe(fleet);
});

// On an ordinary object, "constructor" would find an inherited function instead of no count, and
// adding 1 to it would give a text.
test('a status named "constructor" is counted, and a vehicle without a status only in the total', () => {
  const odd = Fleet.of({ liveDatas: { a: record('a', 'constructor'), b: record('b', '') } });
  expect(odd.statusCount).toEqual({ constructor: 1, Total: 2 });
});
