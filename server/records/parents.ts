import type {
  MonthAttendance,
  OverviewStopEntry,
  ParentAlert,
  RouteTimelineRecord,
  StudentCardRecord,
} from '../../src/app/interfaces/parent';
import type { Fleet } from './fleet';
import type { School } from './school';
import type { Child } from './school-seeds';
import { PICKUP, type BusStop, type Trip } from './school-trips';
import { dateOf, datesBetween } from '../time';
import { addressAt, SCHOOL_ID, seedOf, wallClock, secondOf, spotNear, toGrid, roadMetres } from '../world';

/** The school begins. From this time on, missing children are known. */
const BELL = '07:30:00';

const addressOf = ({ place }: BusStop) => {
  const [lat, lng] = place.latlng.split(',').map(Number);
  return addressAt(lat, lng);
};

/** 10680 seconds as "2 h 58 min". */
function minutes(seconds: number): string {
  const all = Math.ceil(seconds / 60);
  return all < 60 ? `${all} min` : `${Math.floor(all / 60)} h ${all % 60} min`;
}

/**
 * What parents can read about their own children and the buses of these. A parent is identified by the phone number.
 */
export class Parents {
  constructor(
    private readonly school: School,
    private readonly fleet: Fleet,
    private readonly now: () => Date,
  ) {}

  numbers = () => [...this.school.parents.values()].map(({ contactNo }) => contactNo);
  children = (number: string): Child[] => this.school.childrenOf(this.idOf(number));
  child = (number: string, stin: string) => this.children(number).find(child => child.stin === stin);
  buses = (number: string) => new Set(this.children(number).flatMap(child => this.trips(child).map(({ vin }) => vin)));

  cards = (number: string): StudentCardRecord[] =>
    this.children(number).map(child => {
      const trip = this.trip(child);
      const driver = trip && this.fleet.find(SCHOOL_ID, trip.vin)!.operatorName;
      return {
        stin: child.stin,
        studentName: child.studentName,
        std: child.classId,
        sec: child.sectionId,
        routeName: trip?.route ?? '',
        dashboardVin: trip?.vin ?? '',
        driverName: driver ?? '',
        driverNo: driver ? `054${String(seedOf(driver) % 10_000_000).padStart(7, '0')}` : '',
        routesDatas: trip ? this.steps(child, trip) : [],
      };
    });

  /** The timelines of the children's bus trips. Two children on the same trip have one. */
  timelines(number: string): RouteTimelineRecord[] {
    const trips = new Set(this.children(number).flatMap(child => this.trip(child) ?? []));
    return [...trips].map(trip => ({ routeName: trip.route, routesDatas: this.timeline(trip) }));
  }

  stops(number: string, vin: string): OverviewStopEntry[] {
    const trip = this.children(number)
      .flatMap(child => this.trip(child) ?? [])
      .find(trip => trip.vin === vin);
    const stops = trip ? this.school.trips.stopsOf(trip.id) : [];
    return stops.map((stop, i) => ({
      count: String(i + 1).padStart(2, '0'),
      ...(i === 0 && { started: `Started at ${stop.at.slice(0, 5)}` }),
      ...(i > 0 && i === stops.length - 1 && { started: `End at ${stop.at.slice(0, 5)}` }),
      place: stop.place.name,
      location: addressOf(stop),
    }));
  }

  /** The school's messages to this parent, the newest first. */
  alerts(number: string): ParentAlert[] {
    const id = this.idOf(number);
    const own = this.school.messages.filter(({ parent }) => parent === id);
    return own.map(({ msg, eventTimeStamp }) => ({ description: msg, timeStamp: eventTimeStamp }));
  }

  /** A child's attendance in a month. Days in the future are in none of the lists, and neither are weekends. */
  attendance(child: Child, month: string): MonthAttendance {
    const { days, isAbsent } = this.school;
    const last = new Date(Date.UTC(Number(month.slice(0, 4)), Number(month.slice(5)), 0)).getUTCDate();
    const dates = datesBetween(`${month}-01`, `${month}-${last}`);
    const taught = dates.filter(date => !days.isFree(date) && `${date} ${BELL}` <= wallClock(this.now()));
    return {
      month,
      absent: taught.filter(date => isAbsent(child, date)),
      present: taught.filter(date => !isAbsent(child, date)),
      holiday: dates.filter(days.isHoliday),
    };
  }

  private idOf = (number: string) =>
    [...this.school.parents.values()].find(({ contactNo }) => contactNo === number)?.emailAddress;
  private clock = () => wallClock(this.now()).slice(11);
  private isFree = () => this.school.days.isFree(dateOf(this.now()));

  /** A child's bus trips, without those whose bus the school has deleted: nobody drives them. */
  private trips({ pickupTrip, dropTrip }: Child): Trip[] {
    const own = [...this.school.trips.trips.values()].filter(
      ({ name, vin }) => [pickupTrip, dropTrip].includes(name) && this.fleet.find(SCHOOL_ID, vin),
    );
    return own.sort((a, b) => a.from.localeCompare(b.from));
  }
  /** The current or next trip of a child. In the evening, the last one. */
  private trip(child: Child): Trip | undefined {
    const own = this.trips(child);
    return own.find(({ to }) => to > this.clock()) ?? own.at(-1);
  }

  /** The steps of a child's way. Empty on days without school, or if the child is missing. */
  private steps(child: Child, { id, type, from, to }: Trip): StudentCardRecord['routesDatas'] {
    if (this.isFree() || this.school.isAbsent(child, dateOf(this.now()))) return [];
    const pickup = type === PICKUP;
    const own = pickup ? child.pickupStop : child.dropStop;
    // undefined if the bus no longer stops there
    const stop = this.school.trips
      .stopsOf(id)
      .filter(({ place }) => place.name === own)
      .slice(0, 1);
    const names = stop.map(({ place }) => place.name);
    const times = stop.map(({ at }) => at);
    const steps = pickup ? [...names, 'On the bus', 'School'] : ['School', 'On the bus', ...names];
    const clock = this.clock();
    const done = (pickup ? [...times, to] : [from, ...times]).filter(time => time <= clock).length;
    const here = pickup && clock < from ? -1 : done;
    return steps.map((name, i) => {
      if (i === here) return { name, value: 'current' };
      return { name, value: i < done ? 'done' : 'ahead' };
    });
  }

  /** For each stop, how far the bus still has to drive, and how long that takes. */
  private timeline({ id, vin }: Trip): RouteTimelineRecord['routesDatas'] {
    const clock = this.clock();
    const free = this.isFree();
    const { latitude = 0, longitude = 0 } = this.fleet.record(this.fleet.find(SCHOOL_ID, vin)!);
    let here = spotNear(toGrid(latitude, longitude));
    let metres = 0;
    return this.school.trips.stopsOf(id).map(stop => {
      const told = { stop: stop.place.name, adderss: addressOf(stop) };
      if (free) return { ...told, distanceTravelled: '', approximateReachTime: '', crossedStatus: '' };
      if (stop.at <= clock)
        return { ...told, distanceTravelled: '', approximateReachTime: '', crossedStatus: 'crossed' };
      metres += roadMetres(here, stop.place.spot);
      here = stop.place.spot;
      return {
        ...told,
        distanceTravelled: `${(metres / 1000).toFixed(1)} km`,
        approximateReachTime: minutes(secondOf(stop.at) - secondOf(clock)),
        crossedStatus: 'coming',
      };
    });
  }
}
