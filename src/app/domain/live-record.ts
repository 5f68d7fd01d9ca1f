import type { LiveVehicleRecord, Vehicles } from '../interfaces/live';
import type { DeviceCommands } from '../interfaces/login';
import { parsed } from './reply';

/** A command of a device model, or its success texts, from the login's `CommandsData`. The first entry of a model counts. */
export function commandsBasedOnModel<K extends keyof DeviceCommands>(
  commandsData: string | null | undefined,
  model: string,
  field: K,
): DeviceCommands[K] {
  const sets = parsed<Record<string, DeviceCommands>[]>(commandsData, []);
  return sets.find(set => set?.[model])?.[model][field];
}

/** How a device model words a status, from the JSON text of its labels. */
export const liveTrackingStatus = (labels: string | null | undefined, model: string, status: string): string =>
  parsed<Record<string, Record<string, string>>>(labels, {})[model]?.[status] ?? status;

/** The vehicles with the addresses that a cache knows. */
export const updateCacheAddress = (addresses: Readonly<Record<string, string>>, vehicles: Vehicles): Vehicles => ({
  ...vehicles,
  ...Object.fromEntries(
    Object.entries(addresses)
      .filter(([vin]) => vehicles[vin])
      .map(([vin, location]) => [vin, { ...vehicles[vin], location }]),
  ),
});

/** Where an employee works: the names in "12#North gate#x,13#Depot". */
export const workZones = ({ empDetails }: Pick<LiveVehicleRecord, 'empDetails'>): string =>
  (empDetails?.workZone ?? '')
    .split(',')
    .map(zone => zone.split('#')[1])
    .filter(Boolean)
    .join(', ');
