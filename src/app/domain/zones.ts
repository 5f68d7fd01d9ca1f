import type { GeozoneCatalogue, ZoneRecord } from '../interfaces/zones';
import { type Position, radians } from './place';

/** The shape of a zone, for both kinds of maps. */
export type ZoneShape =
  | { kind: 'circle'; centre: Position; radius: number; restricted: boolean }
  | { kind: 'line'; points: Position[] }
  | { kind: 'point'; at: Position };

/** A zone of the catalogue, with the number and type from its key. */
export interface Zone extends ZoneRecord {
  /** "geoFence", "freeForm", "road" or "landMark". */
  type: string;
  id: string;
}

const EARTH_KM = 6378.137;
const degrees = (radians: number) => (radians * 180) / Math.PI;

/** The distance between two places in whole metres. */
export function calculateRadius(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const a =
    Math.sin(radians(lat2 - lat1) / 2) ** 2 +
    Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * Math.sin(radians(lng2 - lng1) / 2) ** 2;
  return Math.round(EARTH_KM * 1000 * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a)));
}

/** The place so many metres east of `from`. */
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

/** Reads "latitude,longitude". Null for any other text. */
export function readPoint(text: unknown): Position | null {
  const [lat, lng] = String(text ?? '')
    .split(',')
    .map(parseFloat);
  return Number.isFinite(lat) && Number.isFinite(lng) ? { lat, lng } : null;
}

/** Reads the text of a circle: its centre and its radius in metres. */
export function readCircle(text: unknown): { centre: Position; radius: number } | null {
  const [centre, edge] = String(text ?? '')
    .split('|')
    .map(readPoint);
  return centre && edge ? { centre, radius: calculateRadius(centre.lat, centre.lng, edge.lat, edge.lng) } : null;
}

/** The shape of a saved zone. Null if its geometry is missing or can't be read. */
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

/** The zone's key in the catalogue: "12-freeForm". */
export const zoneKey = ({ id, type }: Pick<Zone, 'id' | 'type'>) => `${id}-${type}`;

/** All zones of the catalogue, one group after the other, each with its number and type. */
export function zonesOf(catalogue: GeozoneCatalogue | null | undefined): Zone[] {
  return Object.values(catalogue ?? {}).flatMap(group =>
    Object.entries(group ?? {}).map(([key, zone]) => {
      const [id, type = ''] = key.split('-');
      return { ...zone, id, type };
    }),
  );
}
