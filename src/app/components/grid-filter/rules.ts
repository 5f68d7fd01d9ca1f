import { lookUp } from '../../domain/look-up';
import { minutesSince } from '../../domain/report-age';
import { localDay } from '../../domain/time';
import type { LiveVehicleRecord } from '../../interfaces/live';

export type FilterField = keyof LiveVehicleRecord;
type Lists = readonly { field: FilterField; label: string; words?: boolean }[];

/** The fields for which the filter offers a list of values. Those that are `words` are translated. */
export const VEHICLE_LISTS: Lists = [
  { field: 'operatorName', label: 'Select Vehicle Operator' },
  { field: 'status', label: 'Select Vehicle Status', words: true },
  { field: 'vehicleType', label: 'Select Vehicle Type', words: true },
  { field: 'height', label: 'Select Vehicle Height' },
];
export const EMPLOYEE_LISTS: Lists = [
  { field: 'vehicleModel', label: 'Select employee type' },
  { field: 'status', label: 'Select employee status', words: true },
];

type Chosen = readonly string[];

export interface Criteria {
  /** The chosen values by field. A vehicle must have one of them. */
  fields: ReadonlyMap<FilterField, Chosen>;
  managers: Chosen;
  vins: ReadonlySet<string>;
}

/**
 * The vehicles that match every criterion for which something is chosen. Null if nothing is chosen. `managers` has the
 * names of each vehicle's fleet managers, joined by ",".
 */
export function matching(
  vehicles: readonly LiveVehicleRecord[],
  { fields, managers, vins }: Criteria,
  managersOf: Readonly<Record<string, string>>,
): LiveVehicleRecord[] | null {
  const asked = [...fields].filter(([, values]) => values.length);
  if (!asked.length && !managers.length && !vins.size) return null;
  const isManaged = ({ vin }: LiveVehicleRecord) =>
    (lookUp(managersOf, vin) ?? '').split(',').some(name => managers.includes(name));
  return vehicles.filter(vehicle => {
    if (vins.size && !vins.has(vehicle.vin)) return false;
    if (managers.length && !isManaged(vehicle)) return false;
    return asked.every(([field, values]) => values.includes(String(vehicle[field])));
  });
}

/** Whether the vehicle has reported today, at most so many minutes ago. */
export function reportedWithin(vehicle: LiveVehicleRecord, minutes: number, now: Date): boolean {
  return vehicle.timeStamp?.split(' ')[0] === localDay(now) && minutesSince(vehicle, now) <= minutes;
}

/**
 * Applies several steps, one after the other. Returns null if there are none. A step that would leave no vehicle is
 * left out, and `kept` is called with its name.
 */
export function stepwise(
  vehicles: readonly LiveVehicleRecord[],
  steps: readonly { name: string; passes: (vehicle: LiveVehicleRecord) => boolean }[],
  kept: (name: string) => void,
): LiveVehicleRecord[] | null {
  let found: LiveVehicleRecord[] | null = null;
  for (const { name, passes } of steps) {
    const next: LiveVehicleRecord[] = (found?.length ? found : vehicles).filter(passes);
    if (next.length || !found?.length) found = next;
    else kept(name);
  }
  return found;
}
