import type { VehicleGroupRow } from '../../interfaces/vehicle';
import type {
  CalibrationPoint,
  CalibrationReply,
  VehicleDisplayRow,
  VehicleEntries,
  VehicleEntryKey,
} from '../../interfaces/vehicle-record';
import { ZONE_KINDS, type ZoneKind } from '../../interfaces/zones';
import { lookUp } from '../look-up';
import { parsed } from '../reply';
import { listOf, textOf } from '../text';
import {
  ANALOG_INPUTS,
  digitalInputs,
  readCapacity,
  readInputs,
  readLabels,
  readMaintenance,
  readMileage,
  readPlate,
  readReversed,
} from './joined';

/** What a save needs to know, and the company's list doesn't tell. */
export interface UnlistedFacts {
  /** The user names of all fleet managers. */
  managers: readonly string[];
  /** The managers of each vehicle, joined by ",", by the vehicle's id. */
  managersOf: Readonly<Record<string, string>>;
  groups: readonly VehicleGroupRow[];
  /** By the vehicle's id. */
  calibration: Readonly<Record<string, CalibrationReply>>;
}

/** What the form of a new vehicle begins with. */
export const NEW_VEHICLE: VehicleEntries = { serviceHours: '250', warningHours: '50', managers: [], calibration: [] };

/** The columns of the list with the zones of each kind. */
export const ZONE_COLUMNS = {
  geoFence: 'geozones_id',
  freeForm: 'freeformid',
  landMark: 'landmark',
  road: 'routeid',
} as const satisfies Record<ZoneKind, keyof VehicleDisplayRow>;

/** Returns a function that reads a row of the list into the form's values. */
export function entriesFrom(facts: Partial<UnlistedFacts>): (row: VehicleDisplayRow) => VehicleEntries {
  const group = facts.groups && groupPaths(facts.groups);
  return row => {
    const vin = row['Vehicle Number'];
    return {
      name: textOf(row.vName),
      imei: textOf(row['IMEI Number']),
      managers: facts.managersOf && listOf(lookUp(facts.managersOf, vin)),
      driver: textOf(row.OperatorId),
      category: textOf(row.iconUrl),
      make: textOf(row.Type),
      model: textOf(row.Make),
      year: textOf(row.year),
      group: group?.(row),
      colour: textOf(row.group_Color),
      height: textOf(row.height),
      branch: textOf(row.branch),
      workingStatus: textOf(row.workingStatus),
      regNo: textOf(row.regNo),
      fuelCapacity: textOf(row.fuelTanklit),
      tankCapacity: textOf(row.fuelTankCapacity),
      odometer: textOf(row.Odometer),
      loadSensor: textOf(row.loadSensorImplements),
      debugging: isDebugging(row),
      zones: Object.values(ZONE_KINDS).flatMap(kind => listOf(row[ZONE_COLUMNS[kind]]).map(id => `${id}-${kind}`)),
      inputs: digitalInputs(row.ioDetails),
      outputs: readLabels(row.opreAre),
      reversed: readReversed(row.reverseSetting),
      calibration: hasAnalog(row) ? pointsOf(row, lookUp(facts.calibration, vin)) : [],
      ...readPlate(row['Plate Number']),
      ...readMileage(row.mileageInit),
      ...readMaintenance(row.PreventiveMaintenance),
      ...readCapacity(row.genCapacity),
    };
  };
}

/** The changed values, without blanks around the texts. */
export const typedOf = (entered: VehicleEntries, changed: readonly VehicleEntryKey[]): VehicleEntries =>
  Object.fromEntries(
    changed.map(field => {
      const value = entered[field];
      return [field, typeof value === 'string' ? value.trim() : value];
    }),
  );

const isDebugging = ({ assetInformation }: VehicleDisplayRow) =>
  !!assetInformation && parsed<{ debuggingMode?: unknown }>(assetInformation, {}).debuggingMode === true;

/** Whether the vehicle has analogue inputs, and so may have a calibration. */
export const hasAnalog = ({ ioDetails }: VehicleDisplayRow): boolean =>
  readInputs(ioDetails).some(({ pin }) => ANALOG_INPUTS.some(input => input.pin === pin));

/** The points of the calibration. Points of inputs that the row does not list are left out. */
function pointsOf({ ioDetails }: VehicleDisplayRow, reply?: CalibrationReply): CalibrationPoint[] | undefined {
  return (
    reply &&
    readInputs(ioDetails).flatMap(({ pin, label: type, min, max, unit }) => {
      const name = ANALOG_INPUTS.find(input => input.pin === pin)?.name;
      const { litres = [], millivolts = [] } = lookUp(reply, name) ?? {};
      return millivolts.map((mv, i) => ({ input: name!, type, unit, min, max, actual: litres[i] ?? '', mv }));
    })
  );
}

const lastName = (path?: string | null) => path?.split(',').at(-1) ?? '';

/** The paths of the groups by their last name, which is all that a row has. Several groups may have the same one. */
function groupPaths(groups: readonly VehicleGroupRow[]) {
  const byVehicle = new Map(groups.map(({ vin, Group }) => [vin, Group]));
  const byName = new Map<string, string>();
  for (const { Group } of groups) {
    const names = Group?.split(',') ?? [];
    names.forEach((name, i) => {
      if (!byName.has(name)) byName.set(name, names.slice(0, i + 1).join(','));
    });
  }
  return ({ 'Vehicle Number': vin, Group }: VehicleDisplayRow) => {
    const path = byVehicle.get(vin);
    const name = textOf(Group);
    return path && (!name || lastName(path) === name) ? path : (byName.get(name) ?? name);
  };
}
