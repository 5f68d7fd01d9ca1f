import { own } from '../domain/own';
import { type Zone, zoneKey } from '../domain/zones';
import type { VehicleGroupRow } from '../interfaces/vehicle';
import type { ZoneAssociationDeleteRequest } from '../interfaces/zone-alerts';
import { ZONE_KINDS, type ZoneAssociationRow, type ZoneGroup, zoneId } from '../interfaces/zones';

/** A link of a vehicle with a zone, with what vehicle list and catalogue know of the two. */
export interface ZoneLink extends ZoneAssociationRow {
  /** The zone's key in the catalogue: "12-freeForm". */
  id: string;
  plateNo?: string;
  zone?: Zone;
}

/** The catalogue's group for a key of it. */
export function groupOf(key: string): ZoneGroup {
  const kind = key.split('-')[1]?.toLowerCase();
  return (Object.keys(ZONE_KINDS) as ZoneGroup[]).find(group => ZONE_KINDS[group].toLowerCase() === kind) ?? 'Landmark';
}

/** The lists come one after the other: a link tells what is known so far. */
export function joined(
  rows: readonly ZoneAssociationRow[],
  zones: readonly Zone[],
  vehicles: readonly Pick<VehicleGroupRow, 'vin' | 'plateNo'>[],
): ZoneLink[] {
  const zoneOf = new Map(zones.map(zone => [zoneKey(zone), zone]));
  const plateOf = new Map(vehicles.map(({ vin, plateNo }) => [vin, plateNo]));
  /** Thousands of links name the same few zones. */
  const known = new Map<string, Pick<ZoneLink, 'id' | 'zone'>>();
  const named = (row: ZoneAssociationRow) => {
    const key = String(row.id);
    let zone = known.get(key);
    if (!zone) {
      const kind = own(ZONE_KINDS, key.slice(key.indexOf('-') + 1));
      const id = kind ? `${zoneId(row)}-${kind}` : key;
      known.set(key, (zone = { id, zone: zoneOf.get(id) }));
    }
    return zone;
  };
  return rows.map(row => {
    // to spread so many, or to assign them more than themselves, takes several times as long
    const link: ZoneLink = Object.assign({}, row);
    link.plateNo = plateOf.get(row.vin);
    ({ id: link.id, zone: link.zone } = named(row));
    return link;
  });
}

/** Takes links away, those of a shape together. */
export function removalOf(links: readonly ZoneLink[]): ZoneAssociationDeleteRequest {
  const request: ZoneAssociationDeleteRequest = {};
  for (const group of ['Road', 'Freeform', 'Circle', 'Landmark'] as const) {
    const alike = links.filter(({ id }) => groupOf(id) === group);
    if (!alike.length) continue;
    request[group] = alike.map(link => {
      const { vin, plateNo, zone } = link;
      return { vin, zoneId: zoneId(link), zoneName: zone?.name, plateNo };
    });
  }
  return request;
}
