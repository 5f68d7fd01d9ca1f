import { isWorkforce } from '../../src/app/domain/product-mode';
import type {
  GeofenceZone,
  GeozoneCatalogue,
  ZoneAlerts,
  ZoneAssociationRow,
  ZoneGroup,
  ZoneRecord,
} from '../../src/app/interfaces/zones';
import { ZONE_KINDS } from '../../src/app/interfaces/zones';
import type { Fleet } from './fleet';
import { dateAfter } from '../time';
import { during, type AlertWatch, type Asset, type Company, type Zone } from '../world';
import { depthIn } from './zone-depth';
import { AREAS_OF_WORK, VEHICLE_ZONES } from './zone-seeds';

export interface SavedZone {
  group: ZoneGroup;
  name: string;
  latlng: ZoneRecord['latlng'];
  restricted?: boolean;
  /** As JSON text. */
  limits: string;
}

export interface VehicleInZone {
  zone: number;
  vin: string;
}
interface Link extends VehicleInZone {
  /** The alerts of each user who has made the link. Those without a name ("") belong to all users. */
  alerts: Map<string, ZoneAlerts>;
}
interface LinkWatch extends AlertWatch {
  /** The key of the link. */
  link: string;
}

interface Store {
  /** The zones by their numbers. Zones of different shapes never have the same number. */
  zones: Map<number, SavedZone & Zone>;
  links: Map<string, Link>;
  /** What to watch for each vehicle, also for links as they were before a change: their alerts stay in the lists. */
  watches: Map<string, LinkWatch[]>;
}

/** The settings of a new link: it raises no alerts. */
const SILENT: ZoneAlerts = {
  status: 'false',
  onEnter: 'false',
  onLeave: 'false',
  alertDay: 127,
  alertTime: '06:01_23:59',
  validFor: '0',
  validityExp: '',
  mobileNumber: '',
  mobileNumber1: '',
  smsThrough: 'false',
  smsThrough1: 'false',
  emailAddress: '',
  emailAddress1: '',
  throughEmail: 'false',
  throughEmail1: 'false',
};
const keyOf = ({ zone, vin }: VehicleInZone) => `${zone} ${vin}`;
const linksOf = ({ links }: Store, id: number) => [...links.values()].filter(({ zone }) => zone === id);
/** Under which name a link has the alerts that a user sees and changes: his own, or those that belong to all. */
const ownerOf = ({ alerts }: Link, user: string) => (alerts.has('') ? '' : user);
/** What an addition changes in a link that all users see: nothing that the user has left as in any new link. */
const broughtBy = (alerts: Partial<ZoneAlerts>): Partial<ZoneAlerts> =>
  Object.fromEntries(Object.entries(alerts).filter(([key, value]) => value !== SILENT[key as keyof ZoneAlerts]));
const withDepth = (id: number, zone: SavedZone) => ({ ...zone, id, depth: depthIn(zone.group, zone.latlng) });

/** The companies' zones and the vehicles linked to them, each company's made when it is first asked for. */
export class Zones {
  private readonly of: (company: string) => Store;

  constructor(
    private readonly fleet: Fleet,
    private readonly now: () => Date,
  ) {
    this.of = fleet.keep(company => this.seeded(company));
  }

  private seeded({ mode, vehicles }: Company): Store {
    const store: Store = { zones: new Map(), links: new Map(), watches: new Map() };
    if (!vehicles.length) return store;
    for (const seed of isWorkforce(mode) ? AREAS_OF_WORK : VEHICLE_ZONES) {
      const { id: zone, group, name, latlng, restricted, limits = {}, holds, user = '' } = seed;
      store.zones.set(zone, withDepth(zone, { group, name, latlng, restricted, limits: JSON.stringify(limits) }));
      const alerts = { ...SILENT, ...seed.alerts };
      alerts.validityExp = this.expiry(alerts.validFor);
      for (const { vin } of vehicles.filter(asset => holds?.(asset)))
        store.links.set(keyOf({ zone, vin }), { zone, vin, alerts: new Map([[user, alerts]]) });
    }
    // these links have always been there, so past days have alerts, too
    this.watch(store, [...store.links.values()], new Date(0));
    return store;
  }

  /** What the links of a vehicle raise alerts for. */
  watches = ({ company, vin }: Asset): readonly AlertWatch[] => this.of(company).watches.get(vin) ?? [];

  /** Watches these links as they are from now on. What was watched for them before ends. */
  private watch(store: Store, changed: readonly VehicleInZone[], since = this.now()): void {
    for (const pair of changed) {
      const link = keyOf(pair);
      const watches = store.watches.get(pair.vin) ?? [];
      store.watches.set(pair.vin, watches);
      for (const watch of watches) if (watch.link === link) watch.until ??= since;

      const zone = store.zones.get(pair.zone);
      for (const alerts of store.links.get(link)?.alerts.values() ?? []) {
        const isOn = during(Number(alerts.alertDay), alerts.alertTime, alerts.validityExp);
        const watch = { link, zone, since, isOn, active: true, range: '', interval: 0 };
        if (alerts.onEnter === 'true') watches.push({ ...watch, type: 'GEOFENCE IN' });
        if (alerts.onLeave === 'true') watches.push({ ...watch, type: 'GEOFENCE OUT' });
      }
    }
  }

  private expiry = (days: string) => (Number(days) > 0 ? dateAfter(Number(days), this.now()) : '');

  /** The links, without those of deleted vehicles. */
  private links(company: string): Link[] {
    const vins = new Set(this.fleet.company(company).vehicles.map(({ vin }) => vin));
    return [...this.of(company).links.values()].filter(({ vin }) => vins.has(vin));
  }

  /**
   * The list of zones, with a row for each vehicle in a zone. Only the first row of a zone has all vehicle ids: with a
   * thousand vehicles, each row would have a thousand.
   */
  list(company: string): GeofenceZone[] {
    const members = new Map<number, string[]>();
    for (const { zone, vin } of this.links(company)) members.set(zone, [...(members.get(zone) ?? []), vin]);
    return [...this.of(company).zones].flatMap(([id, { group, name, latlng, restricted, limits }]) => {
      const vins = members.get(id) ?? [];
      const place = Array.isArray(latlng) ? { latlngs: latlng } : { latlng };
      const area = restricted ? 'Restricted' : 'Preferred';
      const row = { id, zone: name, type: ZONE_KINDS[group], area, ...place, status: limits, Status: id };
      const [first = '---', ...others] = vins;
      return [{ ...row, vins: vins.join(',') || '---', Vin: first }, ...others.map(Vin => ({ ...row, Vin }))];
    });
  }

  /** The catalogue with all zones, or with those of one vehicle. */
  catalogue(company: string, vin?: string): GeozoneCatalogue {
    const { zones, links } = this.of(company);
    const found: GeozoneCatalogue = {};
    for (const [zone, { group, name, latlng, restricted }] of zones) {
      if (vin !== undefined && !links.has(keyOf({ zone, vin }))) continue;
      const record = { name, latlng, Area: restricted ? 'Restricted' : 'Preferred' };
      (found[group] ??= {})[`${zone}-${ZONE_KINDS[group]}`] = record;
    }
    return found;
  }

  /** The links that a user sees. */
  rows(company: string, user: string): ZoneAssociationRow[] {
    const { zones } = this.of(company);
    return this.links(company).flatMap(link => {
      const { zone, vin, alerts } = link;
      const own = alerts.get(ownerOf(link, user));
      const { group } = zones.get(zone)!;
      return own ? [{ id: `${zone}-${group}`, vin, type: group, ...own }] : [];
    });
  }

  /** Adds a zone. Returns its number. */
  add(company: string, zone: SavedZone): number {
    const { zones } = this.of(company);
    const id = Math.max(0, ...zones.keys()) + 1;
    zones.set(id, withDepth(id, zone));
    return id;
  }

  /** Changes a zone. Returns false if there is none with this number. */
  change(company: string, id: number, zone: SavedZone): boolean {
    const store = this.of(company);
    if (!store.zones.has(id)) return false;
    store.zones.set(id, withDepth(id, zone));
    this.watch(store, linksOf(store, id));
    this.tellPeople(company);
    return true;
  }

  /** Deletes a zone, unless the user still sees links to it. */
  delete(company: string, user: string, id: number): boolean {
    const store = this.of(company);
    if (this.rows(company, user).some(row => parseInt(row.id, 10) === id)) return false;
    this.unlink(company, linksOf(store, id));
    return store.zones.delete(id);
  }

  /** Links vehicles to zones, or changes the alerts of existing links. Returns the number of valid pairs. */
  link(
    company: string,
    user: string,
    pairs: readonly VehicleInZone[],
    alerts: Partial<ZoneAlerts> = {},
    isNew = false,
  ): number {
    const store = this.of(company);
    const { zones, links } = store;
    const known = pairs.filter(({ zone, vin }) => zones.has(zone) && this.fleet.find(company, vin));
    for (const pair of known) {
      const link = links.get(keyOf(pair)) ?? { ...pair, alerts: new Map<string, ZoneAlerts>() };
      const owner = ownerOf(link, user);
      const changes = isNew && owner === '' ? broughtBy(alerts) : alerts;
      const own = { ...SILENT, ...link.alerts.get(owner), ...changes };
      if (changes.validFor !== undefined) own.validityExp = this.expiry(changes.validFor);
      link.alerts.set(owner, own);
      links.set(keyOf(pair), link);
    }
    this.watch(store, known);
    this.tellPeople(company);
    return known.length;
  }

  /** Whether a user sees links for all these pairs. */
  areLinked = (company: string, user: string, pairs: readonly VehicleInZone[]) =>
    pairs.every(pair => {
      const link = this.of(company).links.get(keyOf(pair));
      return link?.alerts.has(ownerOf(link, user));
    });

  /** Moves the links of a user who has got another name. */
  passOn(company: string, from: string, to: string): void {
    for (const { alerts } of this.of(company).links.values()) {
      const own = alerts.get(from);
      if (!own) continue;
      alerts.delete(from);
      alerts.set(to, own);
    }
  }

  /** Deletes links. Returns how many there were. */
  unlink(company: string, pairs: readonly VehicleInZone[]): number {
    const store = this.of(company);
    const gone = pairs.filter(pair => store.links.delete(keyOf(pair)));
    this.watch(store, gone);
    this.tellPeople(company);
    return gone.length;
  }

  /** An employee's work zones: "61#North Park", joined by ",". */
  areasOf({ company, vin }: Asset): string {
    const { zones, links } = this.of(company);
    const own = [...zones].filter(([zone]) => links.has(keyOf({ zone, vin })));
    return own.map(([zone, { name }]) => `${zone}#${name}`).join(',');
  }

  /** Writes the names of the work zones into the live data of employees. */
  private tellPeople(company: string): void {
    const { mode, vehicles } = this.fleet.company(company);
    if (!isWorkforce(mode)) return;
    for (const asset of vehicles) {
      const workZone = this.areasOf(asset);
      if (this.fleet.record(asset).empDetails?.workZone !== workZone)
        this.fleet.change(asset, { empDetails: { workZone } });
    }
  }
}
