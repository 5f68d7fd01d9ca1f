import { lookUp } from '../domain/look-up';
import { type Zone, zoneKey } from '../domain/zones';
import type { VehicleGroupRow } from '../interfaces/vehicle';
import type { ZoneAssociationDeleteRequest } from '../interfaces/zone-alerts';
import { ZONE_KINDS, type ZoneAssociationRow, type ZoneGroup, zoneId } from '../interfaces/zones';

/** A link between a vehicle and a zone, with the zone's shape and the vehicle's plate. */
export interface ZoneLink extends ZoneAssociationRow {
  /** The zone's key in the catalogue: "12-freeForm". */
  id: string;
  plateNo?: string;
  zone?: Zone;
}

/** The catalogue's group to which a zone's key belongs: "12-road" is in the group "Road". */
export function groupOf(key: string): ZoneGroup {
  const kind = key.split('-')[1]?.toLowerCase();
  return (Object.keys(ZONE_KINDS) as ZoneGroup[]).find(group => ZONE_KINDS[group].toLowerCase() === kind) ?? 'Landmark';
}

/**
 * Adds zones and plates to the links. The three lists load one after the other: until all are there, links lack some of
 * it.
 */
export function withZonesAndPlates(
  rows: readonly ZoneAssociationRow[],
  zones: readonly Zone[],
  vehicles: readonly Pick<VehicleGroupRow, 'vin' | 'plateNo'>[],
): ZoneLink[] {
  const zoneOf = new Map(zones.map(zone => [zoneKey(zone), zone]));
  const plateOf = new Map(vehicles.map(({ vin, plateNo }) => [vin, plateNo]));
  /** The zones found so far. Thousands of links belong to the same few zones, so each zone is looked up once. */
  const known = new Map<string, Pick<ZoneLink, 'id' | 'zone'>>();
  const named = (row: ZoneAssociationRow) => {
    const key = String(row.id);
    let zone = known.get(key);
    if (!zone) {
      const kind = lookUp(ZONE_KINDS, key.slice(key.indexOf('-') + 1));
      const id = kind ? `${zoneId(row)}-${kind}` : key;
      zone = { id, zone: zoneOf.get(id) };
      known.set(key, zone);
    }
    return zone;
  };
  return rows.map(row => {
    // for thousands of links, `{ ...row }` takes several times as long
    const link: ZoneLink = Object.assign({}, row);
    link.plateNo = plateOf.get(row.vin);
    ({ id: link.id, zone: link.zone } = named(row));
    return link;
  });
}

/** The request that deletes these links, in groups by the shape of their zones. */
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
