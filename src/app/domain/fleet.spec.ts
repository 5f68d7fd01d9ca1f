import type { LiveVehicleRecord } from '../interfaces/live';
import { engineStatus, Fleet, hourMeter, isQuiet, kilometres, receive, signalLevel } from './fleet';

const record = (vin: string, status: string, more = {}) => ({ vin, status, ...more }) as LiveVehicleRecord;
const fleet = Fleet.of({
  liveDatas: { a: record('a', 'Running'), b: record('b', 'Running'), c: record('c', 'Stop') },
  statusCount: { Idle: 4, Running: 9, Total: 13 },
});

test('a full picture is counted by what it holds, in the order of its own keys', () => {
  expect(Object.entries(fleet.statusCount)).toEqual([
    ['Idle', 0],
    ['Running', 2],
    ['Total', 3],
    ['Stop', 1],
  ]);
});

test('a delta replaces known vehicles only, and leaves the fleet before it as it was', () => {
  const towed = record('b', 'Towed');
  const later = fleet.merge({ b: towed, x: record('x', 'Idle'), a: null });

  expect(later.list).toEqual([record('a', 'Running'), towed, record('c', 'Stop')]);
  expect(later.liveDatas).toEqual({ a: record('a', 'Running'), b: towed, c: record('c', 'Stop') });
  expect(later.vehicle('b')).toBe(towed);
  expect(later.vehicle('x')).toBeUndefined();
  expect(later.list[0]).toBe(fleet.list[0]);
  expect(Object.keys(later.statusCount)).toEqual(['Idle', 'Running', 'Total', 'Stop', 'Towed']);
  expect(fleet.vehicle('b')?.status).toBe('Running');
});

test('a delta without a known vehicle is no new fleet', () => {
  expect(fleet.merge({ x: record('x', 'Idle') })).toBe(fleet);
  expect(fleet.merge(null)).toBe(fleet);
});

test('odd names and missing statuses count only where they belong', () => {
  const odd = Fleet.of({ liveDatas: { a: record('a', 'constructor'), b: record('b', '') } });
  expect(odd.statusCount).toEqual({ constructor: 1, Total: 2 });
});

test('records are taken in once: kilometres and derived values', () => {
  const received = {
    a: { status: 'Stop', odometer: 8707.6, icon: 'REFRIGERATOR', gsmSignalStrength: 62, engineRunTime: 5400 },
    b: null,
  } as unknown as Record<string, LiveVehicleRecord>;
  receive(received);
  expect(received['a']).toMatchObject({
    vin: 'a',
    odometer: 8.707,
    gsmSignalStrength: 2,
    CurrentHourNew: '1:30',
    timeDifference: '00:00',
  });
});

test.each([
  [7500, 7.5],
  ['7500.9', 7.5],
  [0, 0],
  [undefined, undefined],
  [null, undefined],
  ['--', undefined],
])('an odometer of %s metres is %s km', (metres, km) => expect(kilometres(metres)).toBe(km));

test.each([
  [{ engineRunTime: 3599 }, '0:59'],
  [{ engineRunTime: 3600, totalRuntime: 5 }, '1:00'],
  [{ totalRuntime: '45' }, '00:45'],
  [{ totalRuntime: 605 }, '10:05'],
  [{ totalRuntime: -5 }, '00:00'],
  [{}, '00:00'],
])('the hour meter of %o shows %s', (values, text) => expect(hourMeter(values)).toBe(text));

test.each([
  [{ icon: 'REFRIGERATOR', gsmSignalStrength: '63' }, 3],
  [{ model: 'AIS1402A', gsmSignalStrength: 31 }, 5],
  [{ model: 'Halvo', gsmSignalStrength: 16 }, 4],
  [{ icon: 'CAR', gsmSignalStrength: 18 }, 18],
  [{ icon: 'REFRIGERATOR' }, undefined],
])('the signal of %o is %s', (values, level) => expect(signalLevel(values)).toBe(level));

test.each([
  ['{"engineSpeed":801}', 'Running'],
  ['{"engineSpeed":"800"}', 'StandBy'],
  ['{"engineSpeed":null}', 'StandBy'],
  ['{"oil":3}', 'Stop'],
  ['none', 'Stop'],
  ['{"engineSpeed":', 'Idle'],
  ['', 'Idle'],
])('an engine that tells %s is %s', (subject, status) => {
  expect(engineStatus({ status: 'Idle', subject })).toBe(status);
  expect(engineStatus({ status: 'No Transmission', subject })).toBe('No Transmission');
});

test('a vehicle is quiet once its Riyadh time lies five minutes away', () => {
  const timeStamp = '2026-10-20 10:42:07';
  expect(isQuiet({ timeStamp }, new Date('2026-10-20T07:47:06Z'))).toBe(false);
  expect(isQuiet({ timeStamp }, new Date('2026-10-20T07:47:07Z'))).toBe(true);
  expect(isQuiet({ timeStamp }, new Date('2026-10-20T07:36:07Z'))).toBe(true);
  expect(isQuiet({ timeStamp: '' }, new Date())).toBe(false);
});
