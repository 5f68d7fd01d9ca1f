/*
 * Supplies the zones that a company starts with: one list for vehicles, and one made from
 * WORK_ZONES for employees. Small helpers turn u and v into the position texts of a zone record
 * and build the tests that decide which assets are linked. Zones.seeded picks a list by product
 * mode, runs holds on the company's assets and lays a seed's alerts over settings that raise none.
 * So a seed without holds gets no links, and one without alerts stays quiet.
 */
import { circleText, eastOf, pointText } from '../../src/app/domain/zones';
import type { ZoneAlerts, ZoneGroup, ZoneRecord } from '../../src/app/interfaces/zones';
import { WORK_ZONES, type Asset, toLatLng, type Uv } from '../world';

/** A zone that a company has at first. */
interface ZoneSeed {
  /**
   * Must be unique within its list, since the store keeps zones in a map by this number. An added
   * zone gets the highest number plus one, so 43 after the vehicle zones.
   */
  id: number;
  group: ZoneGroup;
  name: string;
  latlng: ZoneRecord['latlng'];
  restricted?: boolean;
  /**
   * Stored as JSON text; a seed without limits gets an empty object.
   */
  limits?: object;
  /** Whether a vehicle is linked to the zone. */
  holds?(asset: Asset): boolean;
  /** If it is set, only this user sees the links. */
  user?: string;
  alerts?: Partial<ZoneAlerts>;
}

const texts = (points: readonly Uv[]) => points.map(point => pointText(toLatLng(...point)));
/**
 * The corners must follow the outline in turn, or its sides would cross. The first is not
 * repeated, because depthIn closes the ring. The last two of block(10, -28, 4, 4.2) are [14,
 * -23.8] and [10, -23.8].
 */
const block = (u: number, v: number, width: number, height: number) =>
  texts([
    [u, v],
    [u + width, v],
    [u + width, v + height],
    [u, v + height],
  ]);
const circle = (u: number, v: number, metres: number) => {
  const centre = toLatLng(u, v);
  // The second point lies on the rim, so its distance from the centre is the radius.
  return circleText(centre, eastOf(centre, metres));
};

/** Links the vehicles whose group has the zone's name. */
const grouped = (name: string) => (asset: Asset) => asset.group.split(',').includes(name);
/**
 * Picks by remainder, which spreads the links over the fleet: some(90, 17) takes the indexes 17,
 * 107, 197 and so on. If first were not below every, nothing would match.
 */
const some = (every: number, first: number) => (asset: Asset) => asset.index % every === first;
/** Also links one vehicle that has zones of every kind. */
const also = (holds: (asset: Asset) => boolean) => (asset: Asset) => asset.index === 55 || holds(asset);
const home = (id: number, name: string, latlng: string[]): ZoneSeed => {
  return { id, group: 'Freeform', name, latlng, holds: grouped(name) };
};

/**
 * These are texts, not booleans, because Zones.watch compares onEnter and onLeave with 'true'.
 */
const BOTH_WAYS = { status: 'true', onEnter: 'true', onLeave: 'true' };
const EVERYBODY = {
  ...BOTH_WAYS,
  alertTime: '0:00_23:59',
  mobileNumber: '0501234567',
  smsThrough: 'true',
  mobileNumber1: '0559876543',
  smsThrough1: 'true',
  emailAddress: 'dispatch@example.com',
  throughEmail: 'true',
  emailAddress1: 'night.shift@example.com',
  throughEmail1: 'true',
};

export const VEHICLE_ZONES: readonly ZoneSeed[] = [
  home(11, 'Riyadh North', block(-3.8, 5.1, 6.6, 6.1)),
  home(12, 'Riyadh East', block(8.8, -4.2, 6.8, 7.4)),
  {
    id: 13,
    group: 'Freeform',
    name: 'Industrial City',
    latlng: block(10, -28, 4, 4.2),
    // the whole group leaves and comes back each day: nobody would find the other zones' alerts
    holds: asset => asset.icon === 'TRUCK' && grouped('Industrial City')(asset),
    alerts: { ...BOTH_WAYS, alertDay: 31 },
  },
  {
    id: 14,
    group: 'Freeform',
    name: 'Diplomatic Quarter',
    latlng: block(-7.5, -2.2, 1.8, 3.2),
    restricted: true,
    limits: { speed: '40' },
    holds: some(90, 17),
    alerts: { status: 'true', onEnter: 'true' },
  },
  {
    id: 21,
    group: 'Circle',
    name: 'Dry Port',
    latlng: circle(11, 14.2, 900),
    limits: { timePeriod: '06:00-22:00' },
    holds: grouped('Dry Port'),
    alerts: BOTH_WAYS,
  },
  { id: 22, group: 'Circle', name: 'Embassy Row', latlng: circle(-4.8, -1.2, 900), restricted: true },
  {
    id: 23,
    group: 'Circle',
    name: 'King Saud University',
    latlng: circle(-3.7, 3.25, 1400),
    restricted: true,
    limits: { speed: '30', height: '4', timePeriod: '07:00-16:00' },
    holds: some(160, 23),
    alerts: EVERYBODY,
  },
  {
    id: 24,
    group: 'Circle',
    name: 'Rest area, Exit 6',
    latlng: circle(-0.9, 5.1, 300),
    holds: also(some(200, 31)),
    alerts: { ...BOTH_WAYS, validFor: '7' },
  },
  {
    id: 25,
    group: 'Circle',
    name: 'ELL 3060',
    latlng: circle(6, -8, 500),
    holds: ({ plateNo }) => plateNo.startsWith('ELL 3060'), // the cold store to which this vehicle belongs
    alerts: BOTH_WAYS,
  },
  {
    id: 31,
    group: 'Road',
    name: 'Northern Ring Road',
    holds: grouped('Long haul'),
    latlng: texts([
      [-6.2, 5.1],
      [0, 5.1],
      [7.4, 5.1],
    ]),
  },
  {
    id: 32,
    group: 'Road',
    name: 'Khurais Road',
    holds: also(some(60, 11)),
    limits: { speed: '80' },
    latlng: texts([
      [2.8, -4.2],
      [8.8, -4.2],
      [15.6, -4.2],
    ]),
  },
  {
    id: 41,
    group: 'Landmark',
    name: 'Wholesale market',
    latlng: texts([[8.8, -5.1]])[0],
    holds: some(70, 5),
    user: 'trip.planner',
  },
  { id: 42, group: 'Landmark', name: 'Service yard', latlng: texts([[10.2, -4.2]])[0], holds: also(some(50, 9)) },
];

export const AREAS_OF_WORK: readonly ZoneSeed[] = WORK_ZONES.map(({ id, name, outline }) => ({
  id,
  group: 'Freeform',
  name,
  latlng: texts(outline),
  // Number and name must both match an entry such as "61#North Park", the form that Zones.areasOf
  // writes. An asset without a workZone matches nothing.
  holds: ({ workZone = '' }) => workZone.split(',').includes(`${id}#${name}`),
}));
