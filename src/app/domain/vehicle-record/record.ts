/*
 * Builds the flat request that adds or changes a vehicle. The draft's own and typed entries are
 * first merged, then several part builders each turn the merged entries, the draft or the
 * circumstances into request keys. The parts are laid over a copy of the blank for the draft's
 * road, so the blank decides which keys exist and the parts only fill them. When two parts have
 * the same key, the later one wins.
 */
import type { VehicleEntries } from '../../interfaces/vehicle-record';
import { userAdminControlEditDelete } from '../audit';
import { textOf } from '../text';
import {
  changedColumns,
  type Circumstances,
  overEach,
  SERVICE_MINUTES,
  UNSET,
  type VehicleDraft,
  WARNING_MINUTES,
} from './draft';
import { asItCame, lineValues, upkeepValues } from './equipment';
import { writePlate } from './joined';
import { BLANKS } from './record-keys';
import { zoneLinks } from './zone-links';

/** The request that adds or changes a vehicle. */
export type VehicleDetailsRecord = Readonly<Record<string, unknown>>;

/**
 * Nothing is sent or stored here: the result depends on the two arguments and on constants, and
 * the blank itself stays unchanged because a copy is filled.
 */
export function vehicleDetailsRecord(draft: VehicleDraft, circumstances: Circumstances): VehicleDetailsRecord {
  const { road, typed, own = {}, replace } = draft;
  // Typed entries win over the vehicle's own. With many vehicles, `overEach` also needs `replace`
  // to combine the two.
  const entered = road === 'multiEdit' ? overEach(own, typed, replace) : { ...own, ...typed };
  // `zoneLinks` adds the own zones itself when many vehicles are changed, so in that case it gets
  // just the typed ones instead of the merged list.
  const parts = [
    FIXED,
    identity(draft, entered, circumstances),
    description(draft, entered),
    upkeepValues(draft, entered),
    lineValues(draft, entered),
    carried(draft, entered),
    zoneLinks(road, own.zones, road === 'multiEdit' ? typed.zones : entered.zones, replace?.zones),
  ];
  // for thousands of vehicles, filling a copy is many times faster than creating a record key by key
  const record: Record<string, unknown> = { ...BLANKS[road] };
  // A key that the blank lacks is dropped, which lets the builders return the same keys for
  // different roads. A new key must therefore be in the blank too, or it silently disappears. An
  // undefined value still overwrites the blank's.
  for (const part of parts) for (const [key, value] of Object.entries(part)) if (key in record) record[key] = value;
  return record;
}

const FIXED = {
  userEntry: '',
  showHierarchy: false,
  assetCode: '',
  insuranceExpiry: UNSET,
  contactNo: UNSET,
  additionalWarranty: UNSET,
  dateofreg: UNSET,
  regexpiry: UNSET,
  onewiredinput: '',
  PreventiveMaintenanceType: 'hours',
  scheduleselect: SERVICE_MINUTES,
  schedulelimitselect: WARNING_MINUTES,
  shift: UNSET,
  oldshift: [],
};

/**
 * Managers a and b with the user c give a `fleetUser` of "a,b,c". `replace` is true only if many
 * vehicles are changed, replacing managers was chosen and at least one was typed, so an empty
 * choice can't wipe them. `oldValue` is built from a copy of the row and is left undefined for a
 * vehicle without one.
 */
function identity(
  { road, vin, typed, own = {}, row, replace }: VehicleDraft,
  entered: VehicleEntries,
  { sender, managers, managersOf, today }: Circumstances,
) {
  const { company, user, admin } = sender;
  const many = road === 'multiEdit';
  return {
    companyID: company,
    branchID: company,
    username: user,
    emailId: managers.join(','),
    fleetUser: `${(entered.managers ?? []).join(',')},${user}`,
    replace: many && !!replace?.managers && !!typed.managers?.length,
    multiselect: many,
    vin,
    plateNo: asItCame(row?.['Plate Number'], own, entered, ({ plate, plateArabic }) => writePlate(plate, plateArabic)),
    vName: entered.name ?? '',
    regNo: entered.regNo ?? '',
    branch: entered.branch ?? '',
    workingStatus: entered.workingStatus ?? '',
    remarks: entered.remarks ?? '',
    dateofpurchase: purchaseDate(road, row, today),
    effFrom: row?.effFrom,
    debuggingMode: row || admin ? JSON.stringify({ debuggingMode: !!entered.debugging }) : undefined,
    oldValue: row && JSON.stringify(userAdminControlEditDelete(changedColumns(typed), { ...row }, managersOf)),
  };
}

/** A new vehicle counts as bought today. */
function purchaseDate(road: VehicleDraft['road'], row: VehicleDraft['row'], today: string) {
  // This comes before the look at the row, so a change of many vehicles has no purchase date even
  // if a row is given.
  if (road === 'multiEdit') return UNSET;
  return row ? textOf(row.Dop) : today;
}

/**
 * An empty group is left undefined for many vehicles, but becomes `UNSET` for a single one.
 * `groupColor` falls back to the row's colour, while `group_Color` holds just the entered one.
 */
function description({ road, typed, row }: VehicleDraft, entered: VehicleEntries) {
  const { make = '', category = '', model = '', year = '', height = '', group, colour = '', loadSensor } = entered;
  return {
    type: make,
    icon: category,
    model,
    year,
    // a change only has the height if the vehicle has one or gets one
    height: road === 'edit' && row?.vehicleHeight === '' && !typed.height ? undefined : height,
    group: group || (road === 'multiEdit' ? undefined : UNSET),
    groupColor: colour || textOf(row?.group_Color),
    group_Color: colour,
    loadSensorImplements: loadSensor || 'false',
  };
}

/** The vehicle's device, driver and shifts. */
function carried({ road, row }: VehicleDraft, { imei = '', driver = '' }: VehicleEntries) {
  const device = textOf(row?.['IMEI Number']);
  const operator = textOf(row?.OperatorId);
  const many = road === 'multiEdit';
  // Old values are given only when they differ: device 111 replaced by 222 gives an `oldimeiNo` of
  // 111 and a `checkDevice` of 1, an unchanged one gives undefined and 0. Without a driver,
  // `operatorID` is empty text if there was an operator or many vehicles are changed, otherwise
  // undefined.
  return {
    imeiNo: imei,
    oldimeiNo: imei === device ? undefined : device,
    checkDevice: imei === device ? 0 : 1,
    operatorID: driver || (operator || many ? '' : undefined),
    oldoperatorID: driver === operator ? undefined : operator,
    checkOperator: driver === operator ? 0 : 1,
    checkshift: many ? 1 : -1,
    oldcheckshift: many ? -1 : 0,
  };
}
