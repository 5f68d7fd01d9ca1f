/*
 * Defines the demo zones and puts them into the shapes that the client reads. `zonesOf` picks the
 * set for a company, and `catalogue` and `associations` turn such a set into drawable records and
 * into pairs of zone and vehicle. Points stay on the street plan until `geometry` converts them to
 * latitude and longitude.
 */
import { isWorkforce } from '../src/app/domain/product-mode';
import type { GeozoneCatalogue, ZoneAssociationRow, ZoneKind, ZoneRecord } from '../src/app/interfaces/zones';
import { WORK_ZONES, type Asset, type Company } from './world';
import { positionOf, type Uv } from './world/streets/plan';

type Group = keyof GeozoneCatalogue;
const KIND_OF: Record<Group, ZoneKind> = {
  Circle: 'geoFence',
  Freeform: 'freeForm',
  Road: 'road',
  Landmark: 'landMark',
};

export interface Zone {
  id: number;
  group: Group;
  name: string;
  /** On the street plan; a circle is its centre and a point on its edge. */
  points: readonly Uv[];
  restricted?: boolean;
  /** Whether a vehicle belongs to it. */
  holds?(asset: Asset): boolean;
}

const at = (u: number, v: number): Uv => [u, v];
/**
 * The corners go round the rectangle, and the first is not repeated at the end.
 */
const block = (u: number, v: number, width: number, height: number) => [
  at(u, v),
  at(u + width, v),
  at(u + width, v + height),
  at(u, v + height),
];

/** Those whose group has the zone's name. */
const grouped = (name: string) => (asset: Asset) => asset.group.split(',').includes(name);
const home = (id: number, name: string, points: Uv[]): Zone => ({
  id,
  group: 'Freeform',
  name,
  points,
  holds: grouped(name),
});

const VEHICLE_ZONES: Zone[] = [
  home(11, 'Riyadh North', block(-3.8, 5.1, 6.6, 6.1)),
  home(12, 'Riyadh East', block(8.8, -4.2, 6.8, 7.4)),
  home(13, 'Industrial City', block(10, -28, 4, 4.2)),
  { id: 21, group: 'Circle', name: 'Dry Port', points: [at(11, 14.2), at(12, 14.2)], holds: grouped('Dry Port') },
  { id: 22, group: 'Circle', name: 'Embassy Row', points: [at(-4.8, -1.2), at(-3.9, -1.2)], restricted: true },
  { id: 31, group: 'Road', name: 'Northern Ring Road', points: [at(-6.2, 5.1), at(0, 5.1), at(7.4, 5.1)] },
  { id: 41, group: 'Landmark', name: 'Wholesale market', points: [at(8.8, -5.1)] },
];

const AREAS_OF_WORK: Zone[] = WORK_ZONES.map(({ id, name, outline }) => ({
  id,
  group: 'Freeform',
  name,
  points: outline,
  // Compares whole entries, so "1#North Park" is not found in "61#North Park". Without a work zone
  // the list is [''], which matches no area.
  holds: ({ workZone = '' }) => workZone.split(',').includes(`${id}#${name}`),
}));

/**
 * Returns the module's own array, not a copy, so a caller that changes it changes it for every
 * company of that kind.
 */
export const zonesOf = ({ mode }: Company): Zone[] => (isWorkforce(mode) ? AREAS_OF_WORK : VEHICLE_ZONES);

function geometry({ group, points }: Zone): ZoneRecord['latlng'] {
  const places = points.map(point => positionOf(...point));
  if (group === 'Circle') {
    // the second point lies east of the centre, as far away as the edge
    const [centre, edge] = places;
    // Both differences are in degrees of latitude; a degree of longitude is shorter by the cosine
    // of the latitude.
    const north = edge.lat - centre.lat;
    const east = (edge.lng - centre.lng) * Math.cos((centre.lat * Math.PI) / 180);
    // Dividing by the cosine gives degrees of longitude, so that the edge can be put due east of
    // the centre. At latitude 24.7 the cosine is about 0.9085, and 0.009 becomes about 0.0099.
    const radius = Math.hypot(north, east) / Math.cos((centre.lat * Math.PI) / 180);
    return `${centre.lat},${centre.lng}|${centre.lat},${centre.lng + radius}`;
  }
  const texts = places.map(({ lat, lng }) => `${lat},${lng}`);
  return group === 'Landmark' ? texts[0] : texts;
}

export function catalogue(zones: Zone[]): GeozoneCatalogue {
  const found: GeozoneCatalogue = {};
  for (const zone of zones) {
    const record = { name: zone.name, latlng: geometry(zone), Area: zone.restricted ? 'Restricted' : 'Preferred' };
    // A group is created with its first zone, so groups without zones are missing from the result.
    // Keys look like "21-geoFence", while associations use the group's name, "21-Circle".
    (found[zone.group] ??= {})[`${zone.id}-${KIND_OF[zone.group]}`] = record;
  }
  return found;
}

/**
 * A vehicle in two zones gets two rows, and a zone without `holds` gets none. `holds` is called
 * apart from its zone, so it must not use `this`.
 */
export const associations = (zones: Zone[], { vehicles }: Company): ZoneAssociationRow[] =>
  zones.flatMap(({ id, group, holds }) =>
    vehicles.filter(asset => holds?.(asset)).map(({ vin }) => ({ id: `${id}-${group}`, type: group, vin })),
  );
