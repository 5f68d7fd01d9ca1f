import { own } from '../domain/own';
import { type GeofenceZone, type ZoneAssociationRow, type ZoneKind, zoneId } from '../interfaces/zones';

/** A zone of the list, however many rows told of it. */
export interface ZoneEntry extends GeofenceZone {
  /** Tells it apart, also after a change. */
  key: string;
  /** The ids of its vehicles. */
  members: ReadonlySet<string>;
  /** Its rows that name a vehicle. */
  rows: readonly GeofenceZone[];
}

/** What stands where there is no vehicle. */
const NONE = '---';

export function zoneEntries(rows: readonly GeofenceZone[]): ZoneEntry[] {
  const zones = new Map<string, { row: GeofenceZone; members: Set<string>; rows: GeofenceZone[] }>();
  for (const row of rows) {
    const key = `${zoneId(row)}-${row.type}`;
    const zone = zones.get(key) ?? { row, members: new Set(), rows: [] };
    zones.set(key, zone);
    for (const vin of row.vins?.split(',') ?? []) if (vin && vin !== NONE) zone.members.add(vin);
    if (row.Vin && row.Vin !== NONE) zone.rows.push(row);
  }
  return [...zones].map(([key, { row, members, rows }]) => ({ ...row, key, members, rows }));
}

/** The number by which vehicles are linked to a zone. */
export const geoId = ({ Status, id }: GeofenceZone) => Status ?? id;

/** Whether a link keeps a zone from being deleted. */
export const isLinked = (zone: GeofenceZone, links: readonly ZoneAssociationRow[]) =>
  links.some(link => zoneId(link) === zoneId(zone));

/** As the catalogue would tell it, for a map. */
export const drawable = ({ type = '', latlng, latlngs, area }: GeofenceZone) => ({
  type,
  latlng: latlngs ?? latlng ?? '',
  Area: area,
});

const LOOKS: Record<ZoneKind, { label: string; icon: string }> = {
  geoFence: { label: 'Circle', icon: 'circle' },
  freeForm: { label: 'Freeform', icon: 'polygon' },
  road: { label: 'Road', icon: 'path' },
  landMark: { label: 'Landmark', icon: 'map-pin' },
};
export const lookOf = ({ type }: GeofenceZone) => own(LOOKS, type) ?? { label: 'Zone', icon: 'polygon' };
