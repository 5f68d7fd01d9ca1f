/*
 * Lays out made-up places beside the crossings of the main roads and answers lookups by id, by
 * kind around a point, and by name. The places and the searchable names are computed once, when
 * the module loads. Distances are measured in grid coordinates, while results carry latitude and
 * longitude.
 */
import { addressAt } from './world';
import { ACROSS, ALONG, DISTRICTS, distance, toGrid, LANDMARKS, toLatLng, type Uv } from './world';

const KINDS = {
  gas_station: ['Aldrees', 'Petromin', 'Naft', 'Sasco', 'Wafi'].map(name => `${name} Station`),
  car_repair: ['Quick Lube', 'Al Rajhi Tyres', 'Golden Wrench Garage', 'Auto Care Workshop'],
  police: ['Police Station', 'Traffic Police Office'],
};
type PlaceKind = keyof typeof KINDS;
/**
 * Checks own keys only, so an inherited name such as "toString" is not accepted as a kind.
 */
export const isPlaceKind = (kind = ''): kind is PlaceKind => Object.hasOwn(KINDS, kind);

interface Place {
  id: string;
  name: string;
  kind: PlaceKind;
  at: Uv;
  /** Undefined if the opening hours are not known. */
  open?: boolean;
  phone?: string;
}

/** Fuel stations, workshops and so on, near the crossings of the main roads. */
const PLACES: Place[] = ACROSS.flatMap(([u], i) =>
  ALONG.map(([v], j) => {
    // Unique for each crossing, because j stays below ALONG.length; the id relies on this.
    const number = i * ALONG.length + j;
    // The kind follows from the crossing: i = 1 and j = 2 give 7 % 4 = 3, a police station.
    const kind = (['gas_station', 'car_repair', 'gas_station', 'police'] as const)[(i + j * 3) % 4];
    const names = KINDS[kind];
    return {
      id: `place-${number}`,
      name: names[number % names.length],
      kind,
      at: [u + 0.12, v + 0.08] as const,
      open: [true, false, true, undefined, true][(i * 2 + j) % 5],
      phone: (i + j * 2) % 7 === 2 ? undefined : `011 ${4120000 + number * 731}`,
    };
  }),
);

/**
 * The limit itself is excluded: a place at a distance of exactly 8 is left out.
 */
const REACH_KM = 8;
const MOST = 20;

export const placeById = (id?: string) => PLACES.find(place => place.id === id);

/** The places of one kind, the nearest first. */
export function placesNear(lat: number, lng: number, kind: PlaceKind) {
  const here = toGrid(lat, lng);
  // Sorting must come before the cut to MOST, or nearer places could be dropped. Addresses are
  // looked up last, for the remaining places only.
  return PLACES.filter(place => place.kind === kind)
    .map(place => ({ place, km: distance(here, place.at) }))
    .filter(({ km }) => km < REACH_KM)
    .sort((a, b) => a.km - b.km)
    .slice(0, MOST)
    .map(({ place }) => {
      const position = toLatLng(...place.at);
      return { ...place, position, vicinity: addressAt(position.lat, position.lng) };
    });
}

/**
 * A road is listed at a single point, where its other grid coordinate is zero.
 */
const SEARCHED = [
  { name: 'Riyadh', ...toLatLng(0, 0) },
  ...DISTRICTS.map(([name, lat, lng]) => ({ name, lat, lng })),
  ...LANDMARKS.map(([name, at]) => ({ name, ...toLatLng(...at) })),
  ...ACROSS.map(([u, name]) => ({ name, ...toLatLng(u, 0) })),
  ...ALONG.map(([v, name]) => ({ name, ...toLatLng(0, v) })),
];

/** The city, districts, landmarks and main roads whose name contains the text. */
export const findPlaces = (text: string) =>
  SEARCHED.filter(({ name }) => text.trim() && name.toLowerCase().includes(text.trim().toLowerCase()));
