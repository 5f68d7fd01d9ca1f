import type { LiveVehicleRecord } from '../interfaces/live';
import { bareName } from './text';

type Vehicles = readonly LiveVehicleRecord[];

/**
 * The plates that a search has read so far. A search looks at all plates with each live frame, and they hardly ever
 * change.
 */
const plates = new Map<string, string>();
/** A plate in the form that a search compares: small letters, without blanks. */
export function barePlate(plate: string) {
  let text = plates.get(plate);
  if (text === undefined) {
    text = bareName(plate);
    plates.set(plate, text);
  }
  return text;
}

/** The vehicles whose plate contains the text in either language. */
export function searchPlates<V extends { plateNo?: string | null }>(vehicles: readonly V[], search: string) {
  if (!search) return vehicles;
  const text = bareName(search);
  return vehicles.filter(({ plateNo }) => plateNo && barePlate(plateNo).includes(text));
}

/** The orders of a list, with their text keys. */
export const SORTS = {
  battery: 'Power supply',
  gsm: 'GSM signal',
  gps: 'GPS signal',
  transmission: 'Last transmission',
  subscription: 'End of subscription',
  watchMode: 'In watch mode first',
  noWatchMode: 'In watch mode last',
} as const;
export type FleetSort = keyof typeof SORTS;

const time = (text: unknown) => Date.parse(String(text ?? '').replace(' ', 'T'));
const isOn = (value: unknown) => ['ON', '1'].includes(String(value));
const number = (value: unknown) => (value === null || value === '' ? NaN : Number(value));

/** Vehicles without a power supply come first, after those of which nothing is known. */
function supplyRank(supply: unknown) {
  if (supply == null) return 0;
  if (supply === 'OFF') return 1;
  return supply === 'ON' ? 3 : 2;
}

/** The values by which a list is ordered. Vehicles that need attention come first. */
const RANKS: Record<FleetSort, (vehicle: LiveVehicleRecord) => number> = {
  battery: ({ powerSupplyVoltage }) => supplyRank(powerSupplyVoltage),
  gsm: ({ gsmSignalStrength }) => number(gsmSignalStrength),
  gps: ({ gps }) => number(gps),
  transmission: ({ timeStamp }) => time(timeStamp),
  subscription: ({ warrantyExpiryDate }) => time(warrantyExpiryDate),
  watchMode: ({ watchmode }) => (isOn(watchmode) ? 0 : 1),
  noWatchMode: ({ watchmode }) => (isOn(watchmode) ? 1 : 0),
};

/** Vehicles with equal values keep their order. Those without a value come last. */
export function sortVehicles(vehicles: Vehicles, by: FleetSort): Vehicles {
  const ranked = vehicles.map(vehicle => {
    const rank = RANKS[by](vehicle);
    return { vehicle, rank: Number.isNaN(rank) ? Number.MAX_VALUE : rank };
  });
  return ranked.sort((a, b) => a.rank - b.rank).map(({ vehicle }) => vehicle);
}

/** The first `count` vehicles. If there are no more, returns the list itself. */
export const cut = (vehicles: Vehicles, count: number): Vehicles =>
  vehicles.length > count ? vehicles.slice(0, count) : vehicles;

/** All different values that the vehicles have, in the order in which they first appear. Empty ones are left out. */
export function valuesOf<T>(vehicles: Vehicles, value: (vehicle: LiveVehicleRecord) => T) {
  const found = new Set(vehicles.map(value));
  return [...found].filter((each): each is NonNullable<T> => !!each);
}
