import type { LiveVehicleRecord } from '../interfaces/live';
import { kilometresBetween, placeOf } from './place';

export interface Neighbour {
  vehicle: LiveVehicleRecord;
  /** The distance in whole kilometres. Undefined if one of the two has no position. */
  distance?: number;
}

/** All other vehicles, the nearest first. */
export function neighboursOf(own: LiveVehicleRecord, fleet: readonly LiveVehicleRecord[]): Neighbour[] {
  const here = placeOf(own);
  return fleet
    .filter(({ vin }) => vin !== own.vin)
    .map(vehicle => {
      const there = placeOf(vehicle);
      return { vehicle, distance: here && there ? kilometresBetween(here, there) : undefined };
    })
    .sort((a, b) => (a.distance ?? Infinity) - (b.distance ?? Infinity) || 0);
}
