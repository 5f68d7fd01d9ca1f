import type { LiveVehicleRecord, VehiclesByVin } from '../interfaces/live';
import type { ModelCommands } from '../interfaces/login';
import { lookUp } from './look-up';
import { parsed } from './reply';
import { textOf } from './text';

/**
 * The command of a device model, or the texts with which it confirms, from the login's `CommandsData`. If the model is
 * listed twice, the first entry counts.
 */
export function commandsBasedOnModel<K extends keyof ModelCommands>(
  commandsData: string | null | undefined,
  model: string,
  field: K,
): ModelCommands[K] {
  const sets = parsed<Record<string, ModelCommands>[]>(commandsData, []);
  return sets.map(set => lookUp(set, model)).find(Boolean)?.[field];
}

/** The word of a device model for a status. `labels` is a JSON text. Not in use yet: part of the agreed interface. */
export const liveTrackingStatus = (labels: string | null | undefined, model: string, status: string): string =>
  lookUp(lookUp(parsed<Record<string, Record<string, string>>>(labels, {}), model), status) ?? status;

/** The vehicles with addresses from a cache. Not in use yet: part of the agreed interface. */
export const updateCacheAddress = (
  addresses: Readonly<Record<string, string>>,
  vehicles: VehiclesByVin,
): VehiclesByVin => ({
  ...vehicles,
  ...Object.fromEntries(
    Object.entries(addresses)
      .filter(([vin]) => vehicles[vin])
      .map(([vin, location]) => [vin, { ...vehicles[vin], location }]),
  ),
});

/** The names in "12#North gate#x,13#Depot". */
const names = (list: string | null | undefined, separator: string) =>
  textOf(list)
    .split(separator)
    .map(piece => piece.split('#')[1])
    .filter(Boolean)
    .join(', ');

/** The names in a list of shifts or zones; "---" if there are none. Not in use yet: part of the agreed interface. */
export const getShiftDetails = (list: string | null | undefined, separator: string): string =>
  names(list, separator) || '---';

/** The names of an employee's work zones. */
export const workZoneNames = ({ empDetails }: Pick<LiveVehicleRecord, 'empDetails'>): string =>
  names(empDetails?.workZone, ',');

/** Whether the record belongs to a person. */
export const isEmployee = ({ icon }: Pick<LiveVehicleRecord, 'icon'>) => icon?.toUpperCase() === 'EMPLOYEE';

/** Which kind of live card the login has chosen for this type: "gauge", "simple" or "employee". */
export function popupKind(popups: string | null | undefined, icon: string): string | undefined {
  const kinds = parsed<Record<string, { popup?: string } | null>>(popups, {});
  return lookUp(kinds, icon.toUpperCase())?.popup === 'employee' ? 'employee' : lookUp(kinds, icon)?.popup;
}
