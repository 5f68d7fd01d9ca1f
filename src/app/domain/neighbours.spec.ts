/*
 * Checks that the list leaves out the vehicle itself and sorts the others by distance, with
 * unplaced ones at the end.
 */
import type { LiveVehicleRecord } from '../interfaces/live';
import { neighboursOf } from './neighbours';

test('every other vehicle is listed, the nearest first and those without a place last', () => {
  const record = (vin: string, latitude?: number) => ({ vin, latitude, longitude: 46 }) as LiveVehicleRecord;
  const own = record('own', 24);
  // A latitude of 99.999999 means no position; half a degree is about 55.6 km, told as 56.
  const fleet = [record('lost', 99.999999), record('far', 24.5), own, record('same', 24)];
  expect(neighboursOf(own, fleet).map(({ vehicle, distance }) => [vehicle.vin, distance])).toEqual([
    ['same', 0],
    ['far', 56],
    ['lost', undefined],
  ]);
  expect(neighboursOf(own, [own])).toEqual([]);
});
