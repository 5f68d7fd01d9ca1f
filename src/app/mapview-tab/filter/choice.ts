import type { Zone } from '../../domain/zones';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ZoneAssociationRow } from '../../interfaces/zones';

type Capacity = number | string;

/** What is chosen in the map's own filter. An empty list means all. */
export interface MapChoice {
  types: readonly string[];
  statuses: readonly string[];
  /** Zones to draw on the map. They don't filter vehicles. */
  zones: readonly Zone[];
  /** Areas that have the name of a vehicle group: shows the vehicles of this group. */
  zoneGroups: readonly Zone[];
  capacities: readonly Capacity[];
  employeeTypes: readonly string[];
  /** Areas to which vehicles are linked: shows these vehicles. */
  regions: readonly Zone[];
}

export const NOTHING_CHOSEN: MapChoice = {
  types: [],
  statuses: [],
  zones: [],
  zoneGroups: [],
  capacities: [],
  employeeTypes: [],
  regions: [],
};

/** The same choice with the current zones: a chosen one may have been changed or deleted since. */
export function withCurrentZones(choice: MapChoice, all: readonly Zone[]): MapChoice {
  const now = (chosen: readonly Zone[]) =>
    all.filter(zone => chosen.some(({ id, type }) => id === zone.id && type === zone.type));
  return { ...choice, zones: now(choice.zones), zoneGroups: now(choice.zoneGroups), regions: now(choice.regions) };
}

/** The vehicles that are linked to each area, by the area's number. */
export function vehicleUnderZone(rows: readonly ZoneAssociationRow[]): ReadonlyMap<string, ReadonlySet<string>> {
  const areas = new Map<string, Set<string>>();
  for (const { id, type, vin } of rows) {
    if (type !== 'Freeform') continue;
    const [number] = id.split('-');
    areas.set(number, (areas.get(number) ?? new Set()).add(vin));
  }
  return areas;
}

/** The vehicles that match every criterion for which something is chosen. Null if nothing is chosen. */
export function filterMapMultiple(
  fleet: readonly LiveVehicleRecord[],
  choice: MapChoice,
  members: ReadonlyMap<string, ReadonlySet<string>>,
): LiveVehicleRecord[] | null {
  const { types, statuses, zoneGroups, capacities, employeeTypes, regions } = choice;
  const criteria: ((vehicle: LiveVehicleRecord) => boolean)[] = [];
  const among = <T>(chosen: readonly T[], value: (vehicle: LiveVehicleRecord) => T | undefined) => {
    const wanted = new Set<T | undefined>(chosen);
    if (chosen.length) criteria.push(vehicle => wanted.has(value(vehicle)));
  };
  among(types, ({ icon }) => icon);
  among(statuses, ({ status }) => status);
  among(
    zoneGroups.map(({ name }) => name),
    ({ group }) => group,
  );
  among(capacities, ({ mileageInit }) => mileageInit);
  among(employeeTypes, ({ vehicleModel }) => vehicleModel);
  if (regions.length) criteria.push(({ vin }) => regions.some(({ id }) => members.get(id)?.has(vin)));
  return criteria.length ? fleet.filter(vehicle => criteria.every(meets => meets(vehicle))) : null;
}

/** The chosen zones, to be drawn on the map. An area that is chosen twice is drawn once. */
export const chosenZones = ({ zones, zoneGroups, regions }: MapChoice) => [
  ...new Set([...zones, ...zoneGroups, ...regions]),
];
