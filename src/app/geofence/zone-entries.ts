import { lookUp } from '../domain/look-up';
import { type GeofenceZone, type ZoneAssociationRow, type ZoneKind, zoneId } from '../interfaces/zones';

/** A zone of the list. The server may send several rows for it, one for each of its vehicles. */
export interface ZoneEntry extends GeofenceZone {
  /** Identifies the zone, also after a change of its name or shape. */
  key: string;
  /** The ids of the zone's vehicles. */
  members: ReadonlySet<string>;
  /** The zone's rows that name a vehicle. */
  rows: readonly GeofenceZone[];
}

/** What the server writes in place of a vehicle if the zone has none. */
const NONE = '---';

export const keyOf = (zone: GeofenceZone) => `${zoneId(zone)}-${zone.type}`;

export function zoneEntries(rows: readonly GeofenceZone[]): ZoneEntry[] {
  const zones = new Map<string, { row: GeofenceZone; members: Set<string>; rows: GeofenceZone[] }>();
  for (const row of rows) {
    const key = keyOf(row);
    const zone = zones.get(key) ?? { row, members: new Set(), rows: [] };
    zones.set(key, zone);
    for (const vin of row.vins?.split(',') ?? []) if (vin && vin !== NONE) zone.members.add(vin);
    if (row.Vin && row.Vin !== NONE) zone.rows.push(row);
  }
  return [...zones].map(([key, { row, members, rows }]) => ({ ...row, key, members, rows }));
}

/** The number by which vehicles are linked to a zone. */
export const geoId = ({ Status, id }: GeofenceZone) => Status ?? id;

/** Whether a vehicle is linked to the zone: it can't be deleted then. */
export const isLinked = (zone: GeofenceZone, links: readonly ZoneAssociationRow[]) =>
  links.some(link => zoneId(link) === zoneId(zone));

/** The zone in the form of the catalogue, which maps can draw. */
export const drawable = ({ type = '', latlng, latlngs, area }: GeofenceZone) => ({
  type,
  latlng: latlngs?.length ? latlngs : (latlng ?? ''),
  Area: area,
});

const LOOKS: Record<ZoneKind, { label: string; icon: string }> = {
  geoFence: { label: 'Circle', icon: 'circle' },
  freeForm: { label: 'Freeform', icon: 'polygon' },
  road: { label: 'Road', icon: 'path' },
  landMark: { label: 'Landmark', icon: 'map-pin' },
};
export const lookOf = ({ type }: GeofenceZone) => lookUp(LOOKS, type) ?? { label: 'Zone', icon: 'polygon' };
