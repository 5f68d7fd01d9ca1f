/*
 * Feeds raw record values, as devices and the server may deliver them, into the functions that
 * prepare the live card. The cases concentrate on what is missing or malformed, because each
 * function has to tell "no value" from a real one.
 */
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ProductMode } from '../../interfaces/login';
import { vehicle } from '../../services/testing/vehicle';
import { countersOf, paceOf, type PartialVehicle, statesOf, switchState } from './live-values';

// The comparison is strict, so the text "1" reads Off while the number 1 reads On.
test.each([
  ['ON', 'On'],
  [true, 'On'],
  ['true', 'On'],
  ['OFF', 'Off'],
  [false, 'Off'],
  ['false', 'Off'],
  ['1', 'Off'],
  [1, 'On'],
  [12.6, 'On'],
  [null, null],
  [undefined, null],
])('the value %j reads %s', (value, state) => expect(switchState(value)).toBe(state));

test('a sensor shows the value of its input', () => {
  const vehicle = { vin: 'A', digitalInput2: 'ON', digitalInput4: 'OFF' } as PartialVehicle;
  const read = (inputs: unknown) =>
    Object.fromEntries(statesOf(vehicle, inputs as never).map(({ label, state }) => [label, state]));
  // Two entries share the name Door Sensor; the first one counts, so input 2 gives On although
  // input 4 is off. A record has four inputs, so number 5 finds nothing and reads null.
  const wired = [
    { ioname: 'Door Sensor', IO: 2 },
    { ioname: 'Door Sensor', IO: 4 },
    { ioname: 'Seat Belt', IO: 4 },
    { ioname: 'AirConditioner', IO: 5 },
  ];
  expect(read(wired)).toMatchObject({ Door: 'On', 'Seat belt': 'Off', AC: null, GPS: null });
  for (const unreadable of [undefined, 'oh', [null]]) expect(read(unreadable)).toMatchObject({ Door: null });
});

test('the odometer has three decimals, and missing values stay undefined', () => {
  const unsaid = { finalOdometer: null, engineHours: '' } as unknown as PartialVehicle;
  expect(countersOf({ ...unsaid, vin: 'A', odometer: 48.2106 }).map(({ value }) => value)).toEqual([
    '48.211',
    undefined,
    undefined,
    undefined,
  ]);
});

test.each<[string, Partial<LiveVehicleRecord>, ProductMode, string]>([
  ['a vehicle', {}, 'RIR', '40 km/h'],
  ['a running generator', { icon: 'DEEPSEA GENERATOR', speed: 0, engineSpeed: 1503 }, 'DRAVO', '1503 rpm'],
  ['a person', { icon: 'EMPLOYEE', speed: 4 }, 'VAV', '4 km/h'],
  ['who has never reported', { timeStamp: '', speed: 0 }, 'RIR', '-- km/h'],
])('the pace of %s', (_, more, mode, expected) => {
  // A missing value is undefined, and the default turns it into the dashes that the last case
  // expects.
  const { value = '--', unit } = paceOf(vehicle('A', more), mode);
  expect(`${value} ${unit}`).toBe(expected);
});
