import type { GeozoneCatalogue, ZoneRecord } from '../interfaces/zones';
import { type Position, radians } from './place';

/** What a zone looks like on a map, whichever map it is. */
export type ZoneShape =
  | { kind: 'circle'; centre: Position; radius: number; restricted: boolean }
  | { kind: 'line'; points: Position[] }
  | { kind: 'point'; at: Position };

/** A zone of the catalogue with what its key tells. */
export interface Zone extends ZoneRecord {
  /** "geoFence", "freeForm", "road" or "landMark". */
  type: string;
  id: string;
}

const EARTH_KM = 6378.137;
const degrees = (radians: number) => (radians * 180) / Math.PI;

/** Great-circle distance in whole metres. */
export function calculateRadius(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const a =
    Math.sin(radians(lat2 - lat1) / 2) ** 2 +
    Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * Math.sin(radians(lng2 - lng1) / 2) ** 2;
  return Math.round(EARTH_KM * 1000 * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a)));
}

/** The point that a great circle reaches which leaves `from` due east. */
export function eastOf({ lat, lng }: Position, metres: number): Position {
  const way = metres / (EARTH_KM * 1000);
  const north = Math.asin(Math.sin(radians(lat)) * Math.cos(way));
  const east = Math.atan2(
    Math.sin(way) * Math.cos(radians(lat)),
    Math.cos(way) - Math.sin(radians(lat)) * Math.sin(north),
  );
  return { lat: degrees(north), lng: lng + degrees(east) };
}

export const pointText = ({ lat, lng }: Position) => `${lat},${lng}`;
export const circleText = (centre: Position, east: Position) => `${pointText(centre)}|${pointText(east)}`;

/** Reads "latitude,longitude"; anything else is no place. */
export function readPoint(text: unknown): Position | null {
  const [lat, lng] = String(text ?? '')
    .split(',')
    .map(parseFloat);
  return Number.isFinite(lat) && Number.isFinite(lng) ? { lat, lng } : null;
}

/** Centre and ground radius of a circle's text. */
export function readCircle(text: unknown): { centre: Position; radius: number } | null {
  const [centre, edge] = String(text ?? '')
    .split('|')
    .map(readPoint);
  return centre && edge ? { centre, radius: calculateRadius(centre.lat, centre.lng, edge.lat, edge.lng) } : null;
}

/** The shape to draw for a saved zone, or null where its geometry is missing or can't be read. */
export function zoneShape({ type, latlng, Area }: Pick<Zone, 'type' | 'latlng' | 'Area'>): ZoneShape | null {
  if (type === 'geoFence') {
    const circle = readCircle(latlng);
    return circle && { kind: 'circle', ...circle, restricted: Area === 'Restricted' };
  }
  if (type === 'landMark') {
    const at = readPoint(latlng);
    return at && { kind: 'point', at };
  }
  if (!Array.isArray(latlng) || (type !== 'road' && type !== 'freeForm')) return null;
  const points = latlng.map(readPoint).filter(point => point !== null);
  if (type === 'freeForm') points.push(...points.slice(0, 1));
  return points.length > 1 ? { kind: 'line', points } : null;
}

/** What the catalogue calls a zone: "12-freeForm". */
export const zoneKey = ({ id, type }: Pick<Zone, 'id' | 'type'>) => `${id}-${type}`;

/** The company's zones, group after group, each with its number and kind. */
export function zonesOf(catalogue: GeozoneCatalogue | null | undefined): Zone[] {
  return Object.values(catalogue ?? {}).flatMap(group =>
    Object.entries(group ?? {}).map(([key, zone]) => {
      const [id, type = ''] = key.split('-');
      return { ...zone, id, type };
    }),
  );
}
