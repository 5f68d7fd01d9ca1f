/*
 * Offers two lookups of places in the forms that the app expects from public services. The nearby
 * search returns ids but no phone numbers; the details route takes such an id and adds the number.
 * The search by name is registered separately, since it sits below another base address.
 */
import type { FastifyInstance } from 'fastify';
import type { NearbyPlaceReply, PlaceDetailsReply } from '../../src/app/interfaces/nearby';
import { fields } from '../http/request';
import { findPlaces, isPlaceKind, placeById, placesNear } from '../places';

/** Fuel stations, workshops and police stations near a vehicle, in the form of a public place service. */
export function nearbyCalls(web: FastifyInstance): void {
  web.get('/login/nearby/:lat/:lng/:kind', async (request): Promise<NearbyPlaceReply> => {
    const { lat, lng, kind } = fields(request);
    const latitude = Number(lat);
    const longitude = Number(lng);
    // Adding the two checks both at once, because NaN in either makes the sum NaN.
    if (!isPlaceKind(kind) || !Number.isFinite(latitude + longitude)) return { status: 'INVALID_REQUEST', results: [] };
    const results = placesNear(latitude, longitude, kind).map(({ id, name, vicinity, position, open }) => ({
      geometry: { location: position },
      name,
      place_id: id,
      vicinity,
      ...(open === undefined ? {} : { opening_hours: { open_now: open } }),
    }));
    return { status: results.length ? 'OK' : 'ZERO_RESULTS', results };
  });

  web.get('/login/placeid/:id', async (request): Promise<PlaceDetailsReply> => {
    const place = placeById(fields(request)['id']);
    return place ? { status: 'OK', result: { formatted_phone_number: place.phone } } : { status: 'NOT_FOUND' };
  });
}

/** Stands in for the public service that finds a place by its name. */
export function placeSearch(search: FastifyInstance): void {
  search.get('/', async request => {
    const { q = '', limit } = fields(request);
    // A limit that is missing, zero or no number falls back to 10.
    const found = findPlaces(q).slice(0, Number(limit) || 10);
    // Coordinates leave as text here, unlike the numbers that the text search gets from
    // findPlaces.
    return found.map(({ name, lat, lng }) => ({ lat: String(lat), lon: String(lng), display_name: name }));
  });
}
