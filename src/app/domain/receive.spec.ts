/*
 * Checks how raw live records are prepared: first whole frames through `receive`, then the single
 * conversions for odometer, hour meter, signal, engine status and age. Frames are changed in
 * place, so a record that has been taken in once must not be passed in again: its kilometres would
 * be divided by 1000 a second time.
 */
import { engineStatus, hourMeter, isQuiet, kilometres, receive, signalLevel } from './receive';

const taken = (liveDatas: unknown, mode: 'RIR' | 'DRAVO') => receive(liveDatas, { mode, now: new Date() });

test('a record is taken in once: kilometres and derived values', () => {
  // 8707.6 metres are cut to 8707 and become 8.707 km; 62 / 25 rounds to signal level 2; 5400
  // seconds are 90 minutes, shown as 1:30.
  const a = { status: 'Stop', odometer: 8707.6, icon: 'REFRIGERATOR', gsmSignalStrength: 62, engineRunTime: 5400 };
  expect(taken({ a }, 'RIR')!['a']).toMatchObject({
    vin: 'a',
    odometer: 8.707,
    gsmSignalStrength: 2,
    CurrentHourNew: '1:30',
    timeDifference: '00:00',
  });
});

test('texts are made texts and coordinates numbers, whatever type the server has sent', () => {
  const odd = {
    plateNo: 1207,
    icon: null,
    timeStamp: 20,
    location: {},
    operatorName: 5,
    latitude: '24.7',
    longitude: '',
  };
  expect(taken({ a: odd }, 'RIR')!['a']).toMatchObject({
    plateNo: '1207',
    status: '',
    icon: '',
    timeStamp: '20',
    location: undefined,
    operatorName: '5',
    latitude: 24.7,
    longitude: undefined,
  });
});

test('a device that has never reported has no speed of 0', () => {
  // Both statuses get the same zeros. They survive for "Stop", where they were measured, and
  // become undefined for a device that has yet to transmit.
  const record = (status: string) => taken({ a: { status, speed: 0, odometer: 0 } }, 'RIR')!['a'];
  expect(record('Yet_to_transmit')).toMatchObject({ speed: undefined, odometer: undefined });
  expect(record('Stop')).toMatchObject({ speed: 0, odometer: 0 });
});

test('entries that are no records are left out', () => {
  const received = { a: 'text', b: {}, c: 7, d: null, e: [] };
  // An empty object is still a record and stays, while a list is none and is deleted from the
  // frame.
  expect(Object.keys(taken(received, 'RIR')!)).toEqual(['b']);
  for (const nothing of [null, undefined, 'text', 5, []]) expect(taken(nothing, 'RIR')).toBeNull();
});

test('an engine has the status of its speed, whichever road its record came', () => {
  // A function, because each call of `receive` needs a fresh record to change.
  const record = () => ({ a: { status: 'Idle', subject: '{"engineSpeed":1500}' } });
  expect([taken(record(), 'DRAVO'), taken(record(), 'RIR')].map(all => all!['a'].status)).toEqual(['Running', 'Idle']);
});

test.each([
  [7500, 7.5],
  ['7500.9', 7.5],
  [0, 0],
  [undefined, undefined],
  [null, undefined],
  ['--', undefined],
])('an odometer of %s metres is %s km', (metres, km) => expect(kilometres(metres)).toBe(km));

// Seconds win over minutes and are rounded down: 3599 give 59 minutes. The hour 0 is written "0"
// if it comes from seconds and "00" if it comes from minutes.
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

// The limit is exclusive, so 800 is still StandBy, and null counts as 0. A text without a brace
// holds no values and means Stop; a text that is empty, broken or no record leaves the status
// alone.
test.each([
  ['{"engineSpeed":801}', 'Running'],
  ['{"engineSpeed":"800"}', 'StandBy'],
  ['{"engineSpeed":null}', 'StandBy'],
  ['{"oil":3}', 'Stop'],
  ['none', 'Stop'],
  ['{"engineSpeed":', 'Idle'],
  ['"{"', 'Idle'],
  ['', 'Idle'],
])('an engine that tells %s is %s', (subject, status) => {
  expect(engineStatus({ status: 'Idle', subject })).toBe(status);
  expect(engineStatus({ status: 'No Transmission', subject })).toBe('No Transmission');
});

test('a vehicle is quiet once its Riyadh time lies five minutes away', () => {
  // This is 07:42:07 in UTC. The first moment is 299 seconds later, the second exactly 300, and
  // the third six minutes earlier, since a clock that runs ahead counts too. An empty time gives
  // NaN, which is never quiet.
  const timeStamp = '2026-10-20 10:42:07';
  expect(isQuiet({ timeStamp }, new Date('2026-10-20T07:47:06Z'))).toBe(false);
  expect(isQuiet({ timeStamp }, new Date('2026-10-20T07:47:07Z'))).toBe(true);
  expect(isQuiet({ timeStamp }, new Date('2026-10-20T07:36:07Z'))).toBe(true);
  expect(isQuiet({ timeStamp: '' }, new Date())).toBe(false);
});
