import { itemHeightFn } from '../../domain/card-height';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ProductMode } from '../../interfaces/login';

/** The upper edge of each card in the list. The last value is the end of the list. */
export function cardTops(vehicles: readonly LiveVehicleRecord[], mode: ProductMode): Float64Array {
  const tops = new Float64Array(vehicles.length + 1);
  vehicles.forEach((vehicle, i) => (tops[i + 1] = tops[i] + itemHeightFn(vehicle, mode)));
  return tops;
}

/** The number of the card at the height `y`. Above the list it is the first one, below it the last. */
export function cardAt(tops: Float64Array, y: number): number {
  let from = 0;
  let to = tops.length - 2;
  while (from < to) {
    const middle = (from + to + 1) >> 1;
    if (tops[middle] <= y) from = middle;
    else to = middle - 1;
  }
  return Math.max(0, from);
}

interface Laid {
  vehicles: readonly LiveVehicleRecord[];
  tops: Float64Array;
}

/**
 * How far the list has to scroll so that the cards in view stay where they are, after others were added or removed
 * above them.
 */
export function scrollShift(before: Laid, after: Laid, y: number): number {
  const first = cardAt(before.tops, y);
  if (before.vehicles[first]?.vin === after.vehicles[first]?.vin) return after.tops[first] - before.tops[first];
  const places = new Map(after.vehicles.map(({ vin }, place) => [vin, place]));
  for (let i = first; i < before.vehicles.length; i++) {
    const place = places.get(before.vehicles[i].vin);
    if (place !== undefined) return after.tops[place] - before.tops[i];
  }
  return 0;
}

/** A card that is drawn. */
export interface DrawnCard {
  vehicle: LiveVehicleRecord;
  place: number;
  top: number;
  /** The number of the card's element. When the vehicle has left the view, the element shows another one. */
  slot: number;
}

/**
 * Gives the cards of vehicles that are still in view the same elements as before, and reuses the free ones for the
 * others.
 */
export function reuse(rows: DrawnCard[], before: readonly DrawnCard[]): DrawnCard[] {
  const had = new Map(before.map(({ vehicle, slot }) => [vehicle.vin, slot]));
  for (const row of rows) {
    row.slot = had.get(row.vehicle.vin) ?? -1;
    had.delete(row.vehicle.vin);
  }
  const free = [...had.values()];
  let next = 1 + Math.max(-1, ...before.map(({ slot }) => slot));
  for (const row of rows) if (row.slot < 0) row.slot = free.pop() ?? next++;
  return rows;
}
