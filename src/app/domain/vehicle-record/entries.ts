import type { VehicleGroupRow } from '../../interfaces/vehicle';
import type {
  CalibrationPoint,
  CalibrationReply,
  VehicleDisplayRow,
  VehicleEntries,
  VehicleField,
} from '../../interfaces/vehicle-record';
import { ZONE_KINDS, type ZoneKind } from '../../interfaces/zones';
import { own } from '../own';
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

/** What a save needs and the list doesn't tell. */
export interface VehicleFacts {
  /** The user names of all fleet managers. */
  managers: readonly string[];
  /** By vehicle id, joined by ",". */
  managersOf: Readonly<Record<string, string>>;
  groups: readonly VehicleGroupRow[];
  /** By vehicle id. */
  calibration: Readonly<Record<string, CalibrationReply>>;
}

/** A new vehicle's form begins with these. */
export const NEW_VEHICLE: VehicleEntries = { serviceHours: '250', warningHours: '50', managers: [], calibration: [] };

/** Where a row lists its zones of each kind. */
export const ZONE_COLUMNS = {
  geoFence: 'geozones_id',
  freeForm: 'freeformid',
  landMark: 'landmark',
  road: 'routeid',
} as const satisfies Record<ZoneKind, keyof VehicleDisplayRow>;

/** Reads rows of the list as a form holds them. */
export function entriesFrom(facts: Partial<VehicleFacts>): (row: VehicleDisplayRow) => VehicleEntries {
  const group = facts.groups && groupPaths(facts.groups);
  return row => {
    const vin = row['Vehicle Number'];
    return {
      name: textOf(row.vName),
      imei: textOf(row['IMEI Number']),
      managers: facts.managersOf && listOf(own(facts.managersOf, vin)),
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
      calibration: hasAnalog(row) ? pointsOf(row, own(facts.calibration, vin)) : [],
      ...readPlate(row['Plate Number']),
      ...readMileage(row.mileageInit),
      ...readMaintenance(row.PreventiveMaintenance),
      ...readCapacity(row.genCapacity),
    };
  };
}

/** What the user entered, and nothing else. Blanks around a text are none of it. */
export const typedOf = (entered: VehicleEntries, changed: readonly VehicleField[]): VehicleEntries =>
  Object.fromEntries(
    changed.map(field => {
      const value = entered[field];
      return [field, typeof value === 'string' ? value.trim() : value];
    }),
  );

const isDebugging = ({ assetInformation }: VehicleDisplayRow) =>
  !!assetInformation && parsed<{ debuggingMode?: unknown }>(assetInformation, {}).debuggingMode === true;

/** Whether there is a calibration to ask for. */
export const hasAnalog = ({ ioDetails }: VehicleDisplayRow): boolean =>
  readInputs(ioDetails).some(({ pin }) => ANALOG_INPUTS.some(input => input.pin === pin));

/** Only inputs that the row lists have points. */
function pointsOf({ ioDetails }: VehicleDisplayRow, reply?: CalibrationReply): CalibrationPoint[] | undefined {
  return (
    reply &&
    readInputs(ioDetails).flatMap(({ pin, label: type, min, max, unit }) => {
      const name = ANALOG_INPUTS.find(input => input.pin === pin)?.name;
      const { litres = [], millivolts = [] } = own(reply, name) ?? {};
      return millivolts.map((mv, i) => ({ input: name!, type, unit, min, max, actual: litres[i] ?? '', mv }));
    })
  );
}

const lastName = (path?: string | null) => path?.split(',').at(-1) ?? '';

/** Whether these groups are as new as the rows: somebody may have moved a vehicle since they were read. */
export function areCurrent(groups: readonly VehicleGroupRow[], rows: readonly VehicleDisplayRow[]): boolean {
  const byVehicle = new Map(groups.map(({ vin, Group }) => [vin, Group]));
  return rows.every(row => lastName(byVehicle.get(row['Vehicle Number'])) === textOf(row.Group));
}

/** A row tells only the last name of its group, which may stand under several others. */
function groupPaths(groups: readonly VehicleGroupRow[]) {
  const byVehicle = new Map(groups.map(({ vin, Group }) => [vin, Group]));
  const byName = new Map<string, string>();
  for (const { Group } of groups) {
    const names = Group?.split(',') ?? [];
    names.forEach((name, i) => byName.has(name) || byName.set(name, names.slice(0, i + 1).join(',')));
  }
  return ({ 'Vehicle Number': vin, Group }: VehicleDisplayRow) => {
    const path = byVehicle.get(vin);
    const name = textOf(Group);
    return path && (!name || lastName(path) === name) ? path : (byName.get(name) ?? name);
  };
}
