/*
 * Checks the filter rules on three small vehicles: combining criteria, the age of a report, and
 * narrowing step by step. Results are compared by vehicle id, in fleet order.
 */
import type { LiveVehicleRecord } from '../../interfaces/live';
import { type Criteria, type FilterField, matching, reportedWithin, stepwise } from './rules';

const vehicles = [
  { vin: '1', status: 'Running', operatorName: 'B', vehicleType: 'Heavy' },
  { vin: '2', status: 'Idle', operatorName: 'A', vehicleType: 'Heavy' },
  { vin: '3', status: 'Idle', operatorName: '', vehicleType: 'Light' },
] as unknown as LiveVehicleRecord[];
/**
 * Vehicle 3 has no entry, which covers a vehicle without managers.
 */
const managersOf = { 1: 'A,B', 2: 'C' };

// Null means that nothing was chosen, whereas an empty array means that the choices fit no
// vehicle.
test.each<[string, Partial<Criteria>, string[] | null]>([
  ['nothing chosen', { fields: new Map([['status', []]]) }, null],
  [
    'either status, and the type',
    {
      fields: new Map([
        ['status', ['Running', 'Idle']],
        ['vehicleType', ['Heavy']],
      ]),
    },
    ['1', '2'],
  ],
  ['one of its managers', { managers: ['B'] }, ['1']],
  ['a manager of nobody', { managers: ['D'] }, []],
  ['ticked, and idle', { vins: new Set(['1', '3']), fields: new Map([['status', ['Idle']]]) }, ['3']],
])('the vehicles that fit every choice are left: %s', (_, chosen, found) => {
  const criteria = { fields: new Map(), managers: [], vins: new Set<string>(), ...chosen };
  expect(matching(vehicles, criteria, managersOf)?.map(({ vin }) => vin) ?? null).toEqual(found);
});

// The limit is inclusive: 01:00 passes for 60 minutes, 01:05 does not. A report from the day
// before fails even with a difference of 00:00, and so does one that lacks either value.
test.each([
  ['2026-10-20 10:00:00', '00:12', 15, true],
  ['2026-10-20 10:00:00', '00:20', 15, false],
  ['2026-10-20 10:00:00', '01:00', 60, true],
  ['2026-10-20 10:00:00', '01:05', 60, false],
  ['2026-10-19 10:00:00', '00:00', 60, false],
  ['2026-10-20 10:00:00', undefined, 60, false],
  [undefined, '00:00', 60, false],
])('a report of %s, late by %s, came within %d minutes: %s', (timeStamp, timeDifference, minutes, within) => {
  const vehicle = { timeStamp, timeDifference } as unknown as LiveVehicleRecord;
  expect(reportedWithin(vehicle, minutes, new Date('2026-10-20T07:42:07Z'))).toBe(within);
});

test('a step that would leave no vehicle is skipped; if others have narrowed the list before, the caller is told', () => {
  const having = (field: FilterField, value: string) => ({
    name: value,
    passes: (v: LiveVehicleRecord) => v[field] === value,
  });
  const kept = vi.fn();
  const find = (...steps: ReturnType<typeof having>[]) => stepwise(vehicles, steps, kept)?.map(({ vin }) => vin);
  expect(find()).toBeUndefined();
  // Nobody matches the first step, so all three vehicles go on to the second. Nothing had been
  // narrowed yet, hence no call.
  expect(find(having('operatorName', 'nobody'), having('status', 'Idle'))).toEqual(['2', '3']);
  expect(kept).not.toHaveBeenCalled();
  // Idle leaves 2 and 3, B would leave neither and is skipped, then Light leaves 3.
  expect(find(having('status', 'Idle'), having('operatorName', 'B'), having('vehicleType', 'Light'))).toEqual(['3']);
  expect(kept).toHaveBeenCalledExactlyOnceWith('B');
});
