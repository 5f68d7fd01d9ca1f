/*
 * Checks the order and the distances of nearbyRows, and that a vehicle alone in its fleet gets no
 * rows.
 */
import type { LiveVehicleRecord } from '../../interfaces/live';
import { nearbyRows } from './nearby';

test('every other vehicle is listed, the nearest first and those without a place last', () => {
  const record = (vin: string, latitude?: number) => ({ vin, latitude, longitude: 46 }) as LiveVehicleRecord;
  const own = record('own', 24);
  // 'far' is 0.5 degrees north: at about 111 km a degree that is 55.6, rounded to 56.
  const fleet = [record('lost', 99.999999), record('far', 24.5), own, record('same', 24)];
  const rows = nearbyRows(own, fleet).map(({ vehicle, distance }) => [vehicle.vin, distance]);
  expect(rows).toEqual([
    ['same', 0],
    ['far', 56],
    ['lost', undefined],
  ]);
  expect(nearbyRows(own, [own])).toEqual([]);
});
