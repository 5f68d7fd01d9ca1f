/*
 * Checks the dials and tables of a generator, and the running hours of vehicles and generators.
 * Records hold just the fields that a case needs, so each also shows what happens when the rest is
 * missing.
 */
import type { LiveVehicleRecord } from '../interfaces/live';
import type { ProductMode } from '../interfaces/login';
import { gauges, generatorTables } from './generator';
import { engineHours, hoursDue, hoursOf, minutesOf } from './hours';

const record = (values: object) => values as LiveVehicleRecord;

// Decimals are cut before the speed is divided by 100, so 1534 gives 15.34 in both modes. "62%"
// can be read only when decimals are cut: `parseInt` stops at the sign, while `Number` gives NaN,
// which turns into 0.
test.each([
  [{ engineSpeed: 1534 }, 'RPM', '15.34 RPM', '15.34 RPM'],
  [{ batteryVoltageData: 13.8 }, 'BAT VOLTAGE', '13 V', '13.8 V'],
  [{ fuelLeval: '62%' }, 'FUEL LEVEL', '62 %', '0 %'],
  [{ genL1_N_V: 1, genL2_N_V: 231 }, 'L2', '231 V', '231 V'],
  [{}, 'GEN', '0 HZ', '0 HZ'],
])('%o turns the dial %s to "%s", or exactly "%s"', (values, dial, whole, exact) => {
  const caption = (cut: boolean) => gauges(record(values), cut).find(({ name }) => name === dial)!.gauge.caption.value;
  expect([caption(true), caption(false)]).toEqual([whole, exact]);
});

// "49.98" stays a text, as the tables pass readings on without converting them.
test('the controller fills the tables, and 0 stands for what it leaves out', () => {
  const subject = JSON.stringify({ genL1VAr: 18.3, busFrequency: '49.98', alarm: 'AIR FILTER DUE,HIGH LOAD' });
  const { groups, bus, alarms } = generatorTables({ subject })!;
  const first = (head: string) => groups.find(group => group.head === head)!.cells[0];
  expect([first('KVA'), first('KVAR')]).toEqual([
    { label: 'L1', value: 0 },
    { label: 'L1', value: 18.3 },
  ]);
  expect({
    groups: groups.length,
    busValues: bus.length,
    firstValue: bus[0].value,
    alarms,
  }).toEqual({
    groups: 9,
    busValues: 7,
    firstValue: '49.98',
    alarms: ['AIR FILTER DUE', 'HIGH LOAD'],
  });
  // An empty object is still a readable answer: it gives tables without alarms. Damaged or absent
  // text gives null instead.
  expect(generatorTables({ subject: '{}' })!.alarms).toEqual([]);
  for (const damaged of ['{"a":', 'none', undefined]) expect(generatorTables({ subject: damaged })).toBeNull();
});

const GEN = 'DEEPSEA GENERATOR';
// The run time in `subject` is in seconds, 5430 being 90 whole minutes or "1:30", whereas
// `totalRuntime` and `preventiveMaintenance` are in minutes. A known zero is "0:00", a missing
// value "0". A generator whose `subject` can't be read has no hours, even if the record itself has
// a run time.
test.each<[object, ProductMode, object | null]>([
  [{ icon: GEN, subject: '{"engineRunTime":5430}', preventiveMaintenance: 65 }, 'DRAVO', { run: '1:30', due: '1:05' }],
  [{ icon: GEN, subject: '{"engineRunTime":0}', preventiveMaintenance: '0' }, 'RIR', { run: '0:00', due: '0:00' }],
  [{ icon: GEN, subject: '{}' }, 'DRAVO', { run: '0', due: '0' }],
  [{ icon: GEN, subject: 'none', engineRunTime: 60 }, 'DRAVO', null],
  [{ icon: 'CRANE', subject: 'any', totalRuntime: 125 }, 'DRAVO', { run: '2:05', due: '0' }],
  [{ icon: 'CRANE', totalRuntime: 125 }, 'DRAVO', null],
  [{ icon: 'CAR', subject: 'any', totalRuntime: 125 }, 'RIR', null],
])('the hours of %o in %s are %o', (values, mode, hours) => expect(engineHours(record(values), mode)).toEqual(hours));

// `hoursOf` takes seconds and drops the started minute: 5399 is 89 whole minutes, so "1:29".
test('minutes are shown as hours and minutes, and read from either notation', () => {
  expect([5399, 300, 45_000, 0, undefined].map(hoursOf)).toEqual(['1:29', '0:05', '12:30', '0:00', '0']);
  expect(hoursDue(record({ preventiveMaintenance: -65 }))).toBe('-1:05');
  // A single number means hours, so "7" is 420 minutes, and seconds are ignored. Null marks text
  // that isn't a time, which keeps it apart from a real 0.
  expect(['7', '7:15', ' 1:30:45', '٧:١٥', '0', '', '7:', 'soon', '-3'].map(minutesOf)).toEqual([
    420,
    435,
    90,
    435,
    0,
    null,
    null,
    null,
    null,
  ]);
});
