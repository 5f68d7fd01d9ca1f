/*
 * Checks which coordinates count as a position and that distances round up to whole kilometres.
 */
import { kilometresBetween, placeOf } from './place';

test.each([
  [
    { latitude: 24.5, longitude: 46.25 },
    { lat: 24.5, lng: 46.25 },
  ],
  [{ latitude: 99.999999, longitude: 99.999999 }, null],
  [{ latitude: 0, longitude: 0 }, null],
  [{}, null],
])('%o stands at %o', (record, place) => expect(placeOf(record)).toEqual(place));

/**
 * A degree of latitude is 111.18957 km here, so 12.01 km north must be told as 13.
 */
const north = (km: number) => ({ lat: 24 + km / 111.18957, lng: 46 });
test.each([
  [0, 0],
  [0.3, 1],
  [12.01, 13],
])('%d km are told as %d', (km, told) => expect(kilometresBetween(north(0), north(km))).toBe(told));
