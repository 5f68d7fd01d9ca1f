import type { VehicleDisplayRow, VehicleEntries, VehicleField } from '../../interfaces/vehicle-record';
import type { ZoneKind } from '../../interfaces/zones';
import type { Sender } from '../stock';
import type { EditorMode } from './checks';
import type { VehicleFacts } from './entries';

/** Whether what is ticked for many vehicles takes the place of each one's own; otherwise it is added. */
export interface Replacing {
  managers?: boolean;
  zones?: Partial<Record<ZoneKind, boolean>>;
}

export interface Draft {
  road: EditorMode;
  vin: string;
  /** What the user entered, and nothing else. */
  typed: VehicleEntries;
  /** What the vehicle has; nothing for a new one. */
  own?: VehicleEntries;
  row?: VehicleDisplayRow;
  replace?: Replacing;
}

/** What is the same for all records of a save. */
export interface Circumstances extends Pick<VehicleFacts, 'managers' | 'managersOf'> {
  sender: Sender & { admin: boolean };
  /** "2026-10-20" */
  today: string;
}

/** What the server takes where nothing is given. */
export const NONE = 'true';
export const SERVICE_MINUTES = 3000;
export const WARNING_MINUTES = 30;

/** Under which names the log of changes knows the fields. */
const COLUMNS: Readonly<Partial<Record<VehicleField, string>>> = {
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
  ...new Set((Object.keys(typed) as VehicleField[]).flatMap(field => COLUMNS[field] ?? [])),
];

/** What is entered for many vehicles joins what each has; an empty field and a clear box leave each its own. */
export function overEach(own: VehicleEntries, typed: VehicleEntries, replace?: Replacing): VehicleEntries {
  const given = Object.fromEntries(Object.entries(typed).filter(([, value]) => value));
  const { managers, inputs, outputs, reversed } = typed;
  return {
    ...own,
    ...given,
    managers: !managers?.length
      ? own.managers
      : replace?.managers
        ? managers
        : [...new Set([...(own.managers ?? []), ...managers])],
    inputs: own.inputs?.map(({ label, flag }, i) => ({
      label: inputs?.[i]?.label || label,
      flag: flag || !!inputs?.[i]?.flag,
    })),
    outputs: own.outputs?.map((label, i) => outputs?.[i] || label),
    reversed: own.reversed?.map((on, i) => on || !!reversed?.[i]),
    debugging: own.debugging,
  };
}
