import type { BusStopRecord, RouteTripRecord } from '../../src/app/interfaces/school';
import type { Fleet } from './fleet';
import type { SchoolDays } from './school-days';
import { clockText, dateOf } from '../time';
import {
  dayOfDate,
  momentAt,
  plainPlate,
  SCHOOL_ID,
  stopsIn,
  type StopPlace,
  secondOf,
  BOARDING,
  type RoadSpot,
  type Run,
  roadMetres,
  wallClock,
} from '../world';

export interface Trip {
  id: number;
  /** The id of the bus. */
  vin: string;
  route: string;
  name: string;
  type: string;
  /** "06:30:00" */
  from: string;
  to: string;
}
export interface BusStop {
  id: number;
  trip?: number;
  place: StopPlace;
  /** "06:42:00" */
  at: string;
}

export const PICKUP = 'Pickup Trip';
export const DROP = 'Drop Trip';

const DISTRICTS = [
  'Al Olaya',
  'Al Muruj',
  'As Sulimaniyah',
  'An Nuzhah',
  'Ar Rabwah',
  'Al Malaz',
  'Al Murabba',
  'Ar Rawdah',
  'Diplomatic Quarter',
  'Al Aqiq',
  'Hittin',
  'An Naseem',
];
const PLACES = new Map(DISTRICTS.map(district => [district, stopsIn(district)]));
const ALL_PLACES = new Map([...PLACES.values()].flat().map(place => [place.name, place]));
/** At first, buses stop at so many places of each district. */
const USED = 6;
export const ROUTES = DISTRICTS.map((district, i) => ({
  name: `Route ${i + 1} ${district}`,
  short: `Route ${i + 1}`,
  places: PLACES.get(district)!.slice(0, USED),
}));

const SPEED = 26 / 3.6;
/** The time in the form for a new stop, if nobody has entered another one. */
const UNSET = '00:00:00';
const toMinutes = (seconds: number) => Math.ceil(seconds / 60) * 60;

/** The times at which a bus reaches each place and then its home, in seconds after it has left. */
function round(home: RoadSpot, places: readonly StopPlace[]): number[] {
  let here = home;
  let now = -BOARDING;
  return [...places.map(({ spot }) => spot), home].map(spot => {
    now += BOARDING + toMinutes(roadMetres(here, spot) / SPEED);
    here = spot;
    return now;
  });
}

const isTime = (text: string) => /^([01]\d|2[0-3]):[0-5]\d:[0-5]\d$/.test(text);
const nextId = (table: ReadonlyMap<number, unknown>) => Math.max(0, ...table.keys()) + 1;

const MORNING_ENDS = secondOf('07:10:00');
const AFTERNOON_BEGINS = secondOf('13:40:00');
const BREAK = 600;
/** The names of trips that are neither the morning's nor the afternoon's, by the time before which they begin. */
const NAMES = [
  ['05:00:00', 'night'],
  ['12:00:00', 'late morning'],
  ['13:40:00', 'noon'],
  ['17:00:00', 'late afternoon'],
  ['21:00:00', 'evening'],
  ['24:00:00', 'late evening'],
];

/**
 * The time at which the youngest children go home: a few minutes before the server was started, so that a bus is always
 * on its way. The bus drives its other trips as well.
 */
function extraTrip(time: number, length: number): number {
  const begins = Math.min(Math.max(0, Math.floor((time - 22 * 60) / 300) * 300), 24 * 3600 - length - 2 * BREAK);
  const isFree = (from: number, to: number) => begins + length + BREAK <= from || begins >= to + BREAK;
  if (!isFree(MORNING_ENDS - length, MORNING_ENDS)) return MORNING_ENDS + BREAK;
  if (!isFree(AFTERNOON_BEGINS, AFTERNOON_BEGINS + length)) return AFTERNOON_BEGINS - length - BREAK;
  return begins;
}

/**
 * The trips of the school's buses with their stops. The simulated buses drive by this timetable, also after users have
 * changed it.
 */
export class SchoolTrips {
  readonly trips = new Map<number, Trip>();
  readonly stops = new Map<number, BusStop>();
  /** The name of the trip on which the youngest children of the first route go home. */
  youngest = '';
  /** The trips of each bus, with the day from which on it drives them. */
  private readonly plans = new Map<string, readonly { since: number; runs: readonly Run[] }[]>();

  constructor(
    private readonly fleet: Fleet,
    private readonly days: SchoolDays,
    private readonly now: () => Date,
  ) {
    fleet.company(SCHOOL_ID).vehicles.forEach(({ vin, life }, i) => {
      const { name: route, short, places } = ROUTES[i];
      const seed = (name: string, type: string, order: readonly StopPlace[], begin: (length: number) => number) => {
        const times = round(life.home, order);
        const start = begin(times.at(-1)!);
        const [from, ...at] = [0, ...times].map(second => clockText(start + second));
        const id = nextId(this.trips);
        this.trips.set(id, { id, vin, route, name: `${short} ${name}`, type, from, to: at.at(-1)! });
        order.forEach((place, k) => {
          const stop = nextId(this.stops);
          this.stops.set(stop, { id: stop, trip: id, place, at: at[k] });
        });
      };
      seed('morning', PICKUP, places, length => MORNING_ENDS - length);
      if (i === 0) {
        const home = places.toReversed();
        const begins = extraTrip(secondOf(wallClock(now()).slice(11)), round(life.home, home).at(-1)!);
        const [, name] = NAMES.find(([end]) => begins < secondOf(end))!;
        seed(name, DROP, home, () => begins);
        this.youngest = `${short} ${name}`;
      }
      seed('afternoon', DROP, places.toReversed(), () => AFTERNOON_BEGINS);
    });
    this.drive();
  }

  /** Gives the simulated buses the new timetable. It holds from now on: trips that are over stay with their buses. */
  drive(): void {
    const { isFree } = this.days;
    const now = this.now();
    const today = dayOfDate(dateOf(now));
    const isOver = ({ to }: Run) => momentAt(today, to) <= now;
    const trips = [...this.trips.values()];
    const runsOf = (vin: string) =>
      trips
        .filter(trip => trip.vin === vin)
        .map(({ id, from, to }) => ({
          from: secondOf(from),
          to: secondOf(to),
          calls: this.stopsOf(id).map(({ place, at }) => ({ spot: place.spot, at: secondOf(at) })),
        }));
    const buses = this.fleet.company(SCHOOL_ID).vehicles;
    this.fleet.save(
      SCHOOL_ID,
      buses.map(bus => {
        const runs = runsOf(bus.vin);
        const former = this.plans.get(bus.vin);
        const over = former?.findLast(({ since }) => since <= today)!.runs.filter(isOver) ?? [];
        const plans = former
          ? [
              ...former.filter(({ since }) => since < today),
              { since: today, runs: [...over, ...runs.filter(run => !isOver(run))] },
              { since: today + 1, runs },
            ]
          : [{ since: -Infinity, runs }];
        this.plans.set(bus.vin, plans);
        const runsOn = (day: number) => plans.findLast(({ since }) => since <= day)!.runs;
        return { ...bus, life: { ...bus.life, timetable: { runsOn, isFree } } };
      }),
    );
  }

  /** The stops of a trip, in the order in which the bus reaches them. */
  stopsOf = (trip: number): BusStop[] =>
    [...this.stops.values()].filter(stop => stop.trip === trip).sort((a, b) => a.at.localeCompare(b.at));

  plates = () => this.fleet.company(SCHOOL_ID).vehicles.map(plainPlate);
  places = () => [...ALL_PLACES.keys()];
  /** The names of all trips. */
  names = () => [...this.trips.values()].map(({ name }) => name);

  tripRows = (): RouteTripRecord[] =>
    [...this.trips.values()].map(({ id, vin, name, route, type, from, to }) => {
      const bus = this.fleet.find(SCHOOL_ID, vin);
      return {
        tripId: id,
        plateNo: bus ? plainPlate(bus) : '',
        tripName: name,
        routetype: route,
        tripStarttime: from,
        tripEndtime: to,
        type,
      };
    });

  stopRows = (): BusStopRecord[] =>
    [...this.trips.keys(), undefined]
      .flatMap(trip => (trip ? this.stopsOf(trip) : [...this.stops.values()].filter(stop => !stop.trip)))
      .map(({ id, trip, place, at }) => ({
        stopPointId: id,
        stopName: place.name,
        arrivalTime: at,
        latlng: place.latlng,
        ...(trip && { tripId: trip }),
      }));

  /** Adds a trip, or changes the one with this id. Returns false if no bus can drive it. */
  saveTrip(sent: Omit<RouteTripRecord, 'tripId'>, id?: number): boolean {
    const { plateNo, tripName: name, routetype: route, tripStarttime: from, tripEndtime: to, type } = sent;
    const bus = this.fleet.company(SCHOOL_ID).vehicles.find(each => plainPlate(each) === plateNo);
    const isKnown = ROUTES.some(each => each.name === route) && [PICKUP, DROP].includes(type);
    const isTaken = [...this.trips.values()].some(trip => trip.name === name && trip.id !== id);
    if (!bus || !isKnown || !name || isTaken || !isTime(from) || !isTime(to) || to <= from) return false;
    if (id && !this.trips.has(id)) return false;
    const own = id || nextId(this.trips);
    // a trip that begins at another time takes its stops along, but none beyond its end: no bus would go there
    const later = secondOf(from) - secondOf(this.trips.get(own)?.from ?? from);
    const stops = this.stopsOf(own);
    if (stops.some(({ at }) => secondOf(at) + later > secondOf(to))) return false;
    for (const stop of stops) stop.at = clockText(secondOf(stop.at) + later);
    this.trips.set(own, { id: own, vin: bus.vin, route, name, type, from, to });
    this.drive();
    return true;
  }

  /** Deletes a trip with its stops. */
  removeTrip(id: number): boolean {
    if (!this.trips.delete(id)) return false;
    for (const stop of this.stopsOf(id)) this.stops.delete(stop.id);
    this.drive();
    return true;
  }

  /**
   * Adds a stop, or changes the one with this id. A stop stays in its trip, and its time must be within that of the
   * trip. Its position is looked up by the name.
   */
  saveStop(name: string, time: string, { id, trip }: { id?: number; trip?: number }): boolean {
    const place = ALL_PLACES.get(name);
    const before = id ? this.stops.get(id) : undefined;
    const of = before ? before.trip : trip;
    const run = of ? this.trips.get(of) : undefined;
    const at = run && !id && time === UNSET && run.from > UNSET ? this.lastTime(run) : time;
    if (!place || !isTime(at) || (id && !before) || (of && !run)) return false;
    if (run && (at < run.from || at > run.to)) return false;
    const own = id || nextId(this.stops);
    this.stops.set(own, { id: own, trip: of, place, at });
    this.drive();
    return true;
  }

  /** A time for one more stop at the end of a trip: half way between the last one and the end. */
  private lastTime({ id, from, to }: Trip): string {
    const before = this.stopsOf(id).at(-1)?.at ?? from;
    return clockText(toMinutes((secondOf(before) + secondOf(to)) / 2));
  }

  removeStop(id: number): boolean {
    const gone = this.stops.delete(id);
    if (gone) this.drive();
    return gone;
  }
}
