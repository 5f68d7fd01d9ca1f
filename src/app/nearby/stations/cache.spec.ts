/*
 * Checks that remembered places come back only for the same kind and position, and that a refusal
 * leaves nothing to recall.
 */
import type { NearbyPlace } from '../../interfaces/nearby';
import { recall, remember } from './cache';

const here = { lat: 24.7, lng: 46.6 };
const place = {
  geometry: { location: here },
  name: 'Naft Station',
  place_id: 'p1',
  vicinity: 'Olaya St',
  opening_hours: { open_now: true },
} satisfies NearbyPlace;

test('places are remembered for each kind until the vehicle moves', () => {
  // The rating is not among the fields that `remember` keeps, so the recalled place equals the one
  // without it.
  const answer = { status: 'OK', results: [{ ...place, rating: 4.5 }] };
  const cache = remember({ Police: 'left alone' } as never, 'Fuel', here, answer);
  expect(recall(cache, 'Fuel', here)).toEqual([place]);
  expect(recall(cache, 'Fuel', { ...here, lat: 24.8 })).toBeNull();
  expect(recall(cache, 'Vehicle Repair', here)).toBeNull();
  expect(cache['Police']).toBe('left alone');
});

// An empty array is a valid answer and spares another request, whereas null makes the caller ask
// the service.
test('an empty result is remembered, a refusal is not', () => {
  const told = (status: string) => recall(remember(null, 'Fuel', here, { status, results: [] }), 'Fuel', here);
  expect(told('ZERO_RESULTS')).toEqual([]);
  expect(told('REQUEST_DENIED')).toBeNull();
});
