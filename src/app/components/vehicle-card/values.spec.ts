/*
 * Checks how raw readings become what a vehicle card shows: bars, colours and rounded figures, and
 * the choice of lead figure, facts and height by kind of asset. Readings occur as numbers and as
 * texts, so several tables mix the two.
 */
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ProductMode } from '../../interfaces/login';
import { batteryBars, powerState, signalBars } from './levels';
import { figuresOf, getTempStatusColor, kindOf, leadOf, odometerText, sizeOf, temperaturesOf } from './values';

/**
 * The cast lets a case leave out required fields without an error from the compiler. `more` comes
 * last, so that it can replace the icon or empty the time.
 */
const vehicle = (more: Partial<LiveVehicleRecord>) =>
  ({ icon: 'TRUCK', timeStamp: '2026-10-20 10:42:07', ...more }) as LiveVehicleRecord;

// 1.45 is stored as slightly less, so a plain `toFixed(1)` would give 1.4 and fail here. Zero has
// no decimal.
test.each([
  [8.25, '8.3'],
  [1.45, '1.5'],
  ['12', '12.0'],
  [0, '0'],
  [undefined, undefined],
  ['?', undefined],
])('an odometer of %s km reads %s', (odometer, text) => expect(odometerText(odometer)).toBe(text));

// Orange starts inside the limits, as 38 shows, and goes on a little beyond them: -23 is 3 degrees
// too cold and still orange, -23.5 is red.
test.each([
  [38, 'orange'],
  [42, 'orange'],
  [43.5, 'red'],
  [-23, 'orange'],
  ['-23.5', 'red'],
  [10, 'green'],
])('%s degrees between -20 and 40 are %s', (now, color) => expect(getTempStatusColor(now, -20, '40')).toBe(color));

test('a vehicle with sensors shows its temperatures, with a colour only for those that have a range', () => {
  const sensing = { isTempSensor: true, temprature1Val: '4.2', TEMPERATURESENSOR1: { name: 'Hold', min: 0, max: 10 } };
  expect(temperaturesOf(vehicle(sensing))).toEqual([{ name: 'Hold', value: 4.2, min: 0, max: 10, warmth: 'green' }]);
  // The second sensor has a value but no range to compare it with, so it gets no colour.
  expect(temperaturesOf(vehicle({ ...sensing, temprature2Val: -18 }))[1]).toMatchObject({
    value: -18,
    warmth: undefined,
  });
  // Without the flag, the readings in the record are ignored.
  expect(temperaturesOf(vehicle({ ...sensing, isTempSensor: false }))).toEqual([]);
});

// After the record and the mode come the expected kind, lead value and labels of the facts. A
// speed of 0 without a report time gives no lead, while the refrigerator's 0 with a time is kept.
test.each<[LiveVehicleRecord, ProductMode, string, unknown, string[]]>([
  [vehicle({ speed: 72, odometer: 5 }), 'RIR', 'vehicle', 72, ['Odometer', 'Hour meter']],
  [vehicle({ speed: 0, timeStamp: '' }), 'RIR', 'vehicle', undefined, ['Odometer', 'Hour meter']],
  [vehicle({ icon: 'Employee', speed: 4 }), 'VAV', 'worker', undefined, []],
  [vehicle({ icon: 'DEEPSEA GENERATOR', engineSpeed: 1503 }), 'DRAVO', 'generator', 1503, ['Hour meter', 'Fuel']],
  [vehicle({ icon: 'COMPRESSORS', CurrentHourNew: '4:25' }), 'DRAVO', 'equipment', '4:25', []],
  [vehicle({ icon: 'ZOV' }), 'ZOV', 'machine', undefined, ['Battery', 'Operator']],
  [vehicle({ icon: 'REFRIGERATOR', isTempSensor: false, speed: 0 }), 'RIR', 'cold', 0, []],
])('kinds of assets tell what matters of them (%#)', (record, mode, kind, lead, facts) => {
  expect(kindOf(record, mode)).toBe(kind);
  expect(leadOf(record, kindOf(record, mode))?.value).toBe(lead);
  expect(figuresOf(record, kindOf(record, mode)).map(({ label }) => label)).toEqual(facts);
});

// Height and lines are compared as a pair, so a change to one without the other fails.
test.each([
  [{ location: 'x'.repeat(40) }, 140, 2],
  [{ location: 'x'.repeat(279) }, 182, 3],
  [{ icon: 'PRISONERS' }, 110, 0],
  [{ icon: 'REFRIGERATOR', isTempSensor: false, location: 'x' }, 93, 1],
])('a card leaves its address the room that its height allows (%#)', (record, height, lines) => {
  expect(sizeOf(vehicle(record), 'RIR')).toEqual({ height, lines });
});

// 28 / 7 gives 4 bars and 21 / 7 gives 3. Devices with their own steps skip the division: 5 is cut
// to 4, and 2 stays 2, where the long scale would give 1.
test.each([
  [{ gsmSignalStrength: 28 }, 4],
  [{ gsmSignalStrength: '21' }, 3],
  [{ gsmSignalStrength: 0 }, 0],
  [{ gsmSignalStrength: 5, model: 'AIS1402A' }, 4],
  [{ gsmSignalStrength: 2, icon: 'REFRIGERATOR' }, 2],
  [{}, undefined],
])('signal %o has %s bars', (record, bars) => expect(signalBars(vehicle(record))).toBe(bars));

test('batteries of 12 and 24 volts have the same bars; power is on, off or unknown', () => {
  // 24.8 is above 16, so it counts as two batteries of 12.4 volts, which reach three of the four
  // limits.
  expect([12.6, '24.8', 12.1, 11.4, undefined].map(batteryvoltage => batteryBars(vehicle({ batteryvoltage })))).toEqual(
    [4, 3, 2, 0, undefined],
  );
  // The text "null" counts as not reported, like a missing value. "12 V" is reported but neither
  // on nor off, so it gives the empty text.
  const states = ['ON', '1', 'Off', 'null', undefined, '12 V'].map(powerSupplyVoltage =>
    powerState(vehicle({ powerSupplyVoltage })),
  );
  expect(states).toEqual(['ON', 'ON', 'OFF', 'unknown', 'unknown', '']);
});
