import { itemHeightFn } from '../../domain/card-height';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ProductMode } from '../../interfaces/login';

/** Where each card of a list begins, and last where the list ends. */
export function cardTops(vehicles: readonly LiveVehicleRecord[], mode: ProductMode): Float64Array {
  const tops = new Float64Array(vehicles.length + 1);
  vehicles.forEach((vehicle, i) => (tops[i + 1] = tops[i] + itemHeightFn(vehicle, mode)));
  return tops;
}

/** The card that lies at `y`: the first one above the list, the last one below it. */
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

/** How far the list has to scroll so that the cards in view stay where they are, when others came or went above them. */
export function shift(before: Laid, after: Laid, y: number): number {
  const first = cardAt(before.tops, y);
  if (before.vehicles[first]?.vin === after.vehicles[first]?.vin) return after.tops[first] - before.tops[first];
  const places = new Map(after.vehicles.map(({ vin }, place) => [vin, place]));
  for (let i = first; i < before.vehicles.length; i++) {
    const place = places.get(before.vehicles[i].vin);
    if (place !== undefined) return after.tops[place] - before.tops[i];
  }
  return 0;
}

/** A card in the page. */
export interface Row {
  vehicle: LiveVehicleRecord;
  place: number;
  top: number;
  /** The card's own number: it goes on with another vehicle when its own one has left the view. */
  slot: number;
}

/** Gives every vehicle the card that it had, and new ones those that are free. */
export function reuse(rows: Row[], before: readonly Row[]): Row[] {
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
