import type { LiveVehicleRecord, Vehicles } from '../interfaces/live';
import type { DeviceCommands } from '../interfaces/login';
import { own } from './own';
import { parsed } from './reply';
import { textOf } from './text';

/** A command of a device model, or its success texts, from the login's `CommandsData`. The first entry of a model counts. */
export function commandsBasedOnModel<K extends keyof DeviceCommands>(
  commandsData: string | null | undefined,
  model: string,
  field: K,
): DeviceCommands[K] {
  const sets = parsed<Record<string, DeviceCommands>[]>(commandsData, []);
  return sets.map(set => own(set, model)).find(Boolean)?.[field];
}

/** How a device model words a status, from the JSON text of its labels. */
export const liveTrackingStatus = (labels: string | null | undefined, model: string, status: string): string =>
  own(own(parsed<Record<string, Record<string, string>>>(labels, {}), model), status) ?? status;

/** The vehicles with the addresses that a cache knows. */
export const updateCacheAddress = (addresses: Readonly<Record<string, string>>, vehicles: Vehicles): Vehicles => ({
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

/** The names in a list of shifts, zones and the like, or "---" for none. */
export const getShiftDetails = (list: string | null | undefined, separator: string): string =>
  names(list, separator) || '---';

/** Where an employee works. */
export const workZones = ({ empDetails }: Pick<LiveVehicleRecord, 'empDetails'>): string =>
  names(empDetails?.workZone, ',');

/** People tracked as assets. */
export const isEmployee = ({ icon }: Pick<LiveVehicleRecord, 'icon'>) => icon?.toUpperCase() === 'EMPLOYEE';

/** What a live card shows of a type beside its values: "gauge", "simple" or "employee", from the login's JSON text. */
export function popupKind(popups: string | null | undefined, icon: string): string | undefined {
  const kinds = parsed<Record<string, { popup?: string } | null>>(popups, {});
  return own(kinds, icon.toUpperCase())?.popup === 'employee' ? 'employee' : own(kinds, icon)?.popup;
}
