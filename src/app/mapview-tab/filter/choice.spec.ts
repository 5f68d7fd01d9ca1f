/*
 * Checks `filterMapMultiple` against a small fixed fleet, with members built by the real
 * `vehicleUnderZone`. Each case names only the criteria it needs and the vehicle ids it expects,
 * in fleet order.
 */
import type { Zone } from '../../domain/zones';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { filterMapMultiple, type MapChoice, NOTHING_CHOSEN, vehicleUnderZone } from './choice';

const vehicle = (vin: string, icon: string, status: string, more: Partial<LiveVehicleRecord> = {}) =>
  ({ vin, icon, status, ...more }) as LiveVehicleRecord;
const area = (id: string, name: string) => ({ id, name, type: 'freeForm', latlng: [] }) as Zone;

/**
 * V3 differs from V2 on purpose-relevant points: its capacity is the text '100', not the number,
 * and its group merely contains "North". Exact comparison therefore leaves it out of both cases.
 */
const fleet = [
  vehicle('V1', 'CAR', 'Running', { group: 'North' }),
  vehicle('V2', 'BUS', 'Stop', { group: 'North', mileageInit: 100 }),
  vehicle('V3', 'BUS', 'Running', { group: 'North,Night', mileageInit: '100' }),
  vehicle('V4', 'EMPLOYEE', 'Working', { vehicleModel: 'Guard' }),
  vehicle('V5', 'EMPLOYEE', 'Idle', { vehicleModel: 'Guard' }),
];
/**
 * Only the Freeform row counts, and its id is cut at the hyphen, so area '12' holds V4 but not V5.
 */
const members = vehicleUnderZone([
  { id: '12-Freeform', type: 'Freeform', vin: 'V4' },
  { id: '12-Circle', type: 'Circle', vin: 'V5' },
]);

describe('the map’s filter', () => {
  it.each<[string, Partial<MapChoice>, string[] | null]>([
    ['nothing', {}, null],
    ['zones, which choose no vehicles', { zones: [area('12', 'North')] }, null],
    ['a type and a status', { types: ['BUS', 'CAR'], statuses: ['Running'] }, ['V1', 'V3']],
    ['a status that nobody has, and a capacity', { statuses: ['Towed'], capacities: [100] }, []],
    ['a type that nobody has, and an employee type', { types: ['CRANE'], employeeTypes: ['Guard'] }, []],
    ['a capacity as the server writes it', { capacities: [100] }, ['V2']],
    ['a zone group, by its whole name', { zoneGroups: [area('7', 'North')] }, ['V1', 'V2']],
    ['a region, by its members', { regions: [area('12', 'Depot')] }, ['V4']],
    ['a region and a status', { regions: [area('12', 'Depot')], statuses: ['Idle'] }, []],
    ['a region without members', { regions: [area('13', 'Yard')] }, []],
  ])('takes %s', (_, choice, vins) => {
    const found = filterMapMultiple(fleet, { ...NOTHING_CHOSEN, ...choice }, members);
    // Keeps null apart from an empty list: null means that no criterion was set, `[]` that no
    // vehicle met them.
    expect(found && found.map(({ vin }) => vin)).toEqual(vins);
  });
});
