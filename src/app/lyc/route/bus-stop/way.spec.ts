/*
 * Checks pinsOf and linesOf on one way of five stops, the third of which has no position.
 */
import type { BusStopRecord } from '../../../interfaces/school';
import { linesOf, pinsOf } from './way';

const stop = (stopPointId: number, latlng: string) =>
  ({ stopPointId, stopName: `Stop ${stopPointId}`, arrivalTime: '07:00:00', latlng }) as BusStopRecord;

test('stops are joined one after the other; one without a position has no pin and leaves a gap', () => {
  const way = [stop(1, '24.1, 46.1'), stop(2, '24.2,46.2'), stop(3, ''), stop(4, '24.4,46.4'), stop(5, '24.5,46.5')];
  expect(pinsOf(way).map(({ vin }) => vin)).toEqual(['1', '2', '4', '5']);
  // Five stops have four neighbouring pairs; 2 to 3 and 3 to 4 drop out, and no line leads from 2
  // to 4.
  expect(linesOf(way)).toEqual([
    [
      { lat: 24.1, lng: 46.1 },
      { lat: 24.2, lng: 46.2 },
    ],
    [
      { lat: 24.4, lng: 46.4 },
      { lat: 24.5, lng: 46.5 },
    ],
  ]);
});
