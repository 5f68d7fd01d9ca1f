import type { VehicleDisplayRow, VehicleEntries, VehicleEntryKey } from '../../interfaces/vehicle-record';
import type { ZoneKind } from '../../interfaces/zones';
import type { Sender } from '../stock';
import type { EditorMode } from './checks';
import type { UnlistedFacts } from './entries';

/**
 * When many vehicles are changed: whether the ticked managers or zones replace each vehicle's own. Otherwise they are
 * added.
 */
export interface Replacing {
  managers?: boolean;
  zones?: Partial<Record<ZoneKind, boolean>>;
}

export interface VehicleDraft {
  road: EditorMode;
  vin: string;
  /** Only the values that the user has entered. */
  typed: VehicleEntries;
  /** The vehicle's current values. Undefined for a new one. */
  own?: VehicleEntries;
  row?: VehicleDisplayRow;
  replace?: Replacing;
}

/** The values that are the same for all records of a save. */
export interface Circumstances extends Pick<UnlistedFacts, 'managers' | 'managersOf'> {
  sender: Sender & { admin: boolean };
  /** "2026-10-20" */
  today: string;
}

/** The server's value for something that is not given. */
export const UNSET = 'true';
export const SERVICE_MINUTES = 3000;
export const WARNING_MINUTES = 30;

/** The names of the fields in the server's log. */
const COLUMNS: Readonly<Partial<Record<VehicleEntryKey, string>>> = {
  plate: 'Plate Number',
  plateArabic: 'Plate Number',
  name: 'vName',
  imei: 'IMEI Number',
  managers: 'fleetManagers',
  driver: 'OperatorId',
  category: 'iconUrl',
  make: 'Type',
  model: 'Make',
  year: 'year',
  group: 'Group',
  colour: 'group_Color',
  height: 'height',
  branch: 'branch',
  workingStatus: 'workingStatus',
  regNo: 'regNo',
  fuelCapacity: 'fuelTanklit',
  tankCapacity: 'fuelTankCapacity',
  kmPerLitre: 'mileageInit',
  fuelType: 'mileageInit',
  pricePerLitre: 'mileageInit',
  odometer: 'Odometer',
  serviceHours: 'PreventiveMaintenance',
  warningHours: 'PreventiveMaintenance',
  generatorCapacity: 'genCapacity',
  generatorUnit: 'genCapacity',
  loadSensor: 'loadSensorImplements',
  debugging: 'assetInformation',
  zones: 'Geofence',
  inputs: 'ioDetails',
  calibration: 'ioDetails',
  outputs: 'opreAre',
  reversed: 'reverseSetting',
};

export const changedColumns = (typed: VehicleEntries): string[] => [
  ...new Set((Object.keys(typed) as VehicleEntryKey[]).flatMap(field => COLUMNS[field] ?? [])),
];

/**
 * Applies the entered values to one of many vehicles. Empty fields and boxes without a tick keep the vehicle's own
 * values.
 */
export function overEach(own: VehicleEntries, typed: VehicleEntries, replace?: Replacing): VehicleEntries {
  const given = Object.fromEntries(Object.entries(typed).filter(([, value]) => value));
  const { inputs, outputs, reversed } = typed;
  let { managers } = own;
  if (typed.managers?.length)
    managers = replace?.managers ? typed.managers : [...new Set([...(managers ?? []), ...typed.managers])];
  return {
    ...own,
    ...given,
    managers,
    inputs: own.inputs?.map(({ label, flag }, i) => ({
      label: inputs?.[i]?.label || label,
      flag: flag || !!inputs?.[i]?.flag,
    })),
    outputs: own.outputs?.map((label, i) => outputs?.[i] || label),
    reversed: own.reversed?.map((on, i) => on || !!reversed?.[i]),
    debugging: own.debugging,
  };
}
