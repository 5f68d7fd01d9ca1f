import type { LiveVehicleRecord } from '../interfaces/live';

/** In degrees, by WGS 84. */
export interface Position {
  lat: number;
  lng: number;
}

/** The values that devices send if they have no position. */
export const NO_FIX = [0, 99.9999999999, 99.999999];

type Placed = Pick<LiveVehicleRecord, 'latitude' | 'longitude'>;

/** A vehicle's position, or null if it has none. */
export function placeOf({ latitude, longitude }: Placed): Position | null {
  const lat = Number(latitude);
  const lng = Number(longitude);
  return lat && lng && !NO_FIX.includes(lat) ? { lat, lng } : null;
}

export const samePlace = (a: Position | null | undefined, b: Position | null | undefined) =>
  a?.lat === b?.lat && a?.lng === b?.lng;

export const radians = (degrees: number) => (degrees * Math.PI) / 180;
const KM_PER_DEGREE = 60 * 1.1515 * 1.609344;

/** The distance between two places in kilometres, as the crow flies. */
export function distanceBetween(a: Position, b: Position): number {
  if (a.lat === b.lat && a.lng === b.lng) return 0;
  const from = radians(a.lat);
  const to = radians(b.lat);
  const turn = radians(a.lng - b.lng);
  const cosine = Math.sin(from) * Math.sin(to) + Math.cos(from) * Math.cos(to) * Math.cos(turn);
  return ((Math.acos(Math.min(cosine, 1)) * 180) / Math.PI) * KM_PER_DEGREE;
}

/** The same in whole kilometres, rounded up. */
export const kilometresBetween = (a: Position, b: Position) => Math.ceil(distanceBetween(a, b));
