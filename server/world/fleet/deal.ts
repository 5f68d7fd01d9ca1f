/* Decides what all other vehicles of the demo fleet do at the test moment, so that its counts are right. */
import { TEST_SECOND, secondOf } from '../clock';
import type { Activity, Life, Pin } from './life';
import { gridAt, spotNear, stretches, type RoadSpot } from '../streets/network';
import { roadMetres } from '../streets/routes';
import { NIGHT_METRES } from '../day/nights';
import { somewhere } from '../day/outing';
import type { RoadKind, Uv } from '../streets/plan';
import { dice, pick } from '../random';
import type { KnownState } from './known-vehicles';

/** So many vehicles have a value between these two: the current speed, or the kilometres since midnight. */
type Share = readonly [count: number, from: number, to: number];
interface Role {
  activity: Activity;
  count: number;
  speeds?: readonly Share[];
}

const ROLES: readonly Role[] = [
  {
    activity: 'drive',
    count: 214,
    speeds: [
      [29, 8, 37],
      [96, 42, 77],
      [89, 82, 117],
    ],
  },
  { activity: 'speed', count: 7, speeds: [[7, 122, 139]] },
  { activity: 'idle', count: 61 },
  { activity: 'tow', count: 2 },
  { activity: 'stop', count: 148 },
];
const SILENT = 23;
export const NEW = 12;
export const BEACONS = 19;
/** All others have driven less than 50 km. */
const DRIVEN: readonly Share[] = [
  [38, 152, 196],
  [78, 103, 146],
  [131, 53, 96],
];
/** So many vehicles have not driven today, and so many others have been standing for hours. */
const RESTING = 34;
const WAITING = 31;

/** What a vehicle without given values does. */
export interface Part {
  activity: Activity;
  speed: number;
  km: number;
  waits?: boolean;
  silent?: boolean;
}

function spread(shares: readonly Share[], taken: readonly number[], throwDice: () => number): number[] {
  return shares.flatMap(([count, from, to]) => {
    const own = taken.filter(value => value > from - 6 && value < to + 5).length;
    return Array.from({ length: count - own }, () => from + (to - from) * throwDice());
  });
}

export function parts(known: readonly KnownState[]): Part[] {
  const throwDice = dice(20261020);
  const dealt = ROLES.flatMap(({ activity, count, speeds = [] }): Part[] => {
    const own = known.filter(state => state.activity === activity && !state.silent);
    const drawn = spread(
      speeds,
      own.map(({ speed = 0 }) => speed),
      throwDice,
    );
    return Array.from({ length: count - own.length }, (_, i) => ({
      activity,
      speed: Math.round(drawn[i] ?? 0),
      km: 0,
    }));
  });
  const awake = known.filter(({ silent }) => !silent);
  const active = shuffle(dealt.slice(0, -RESTING), throwDice);
  const far = spread(
    DRIVEN,
    awake.map(({ km }) => km),
    throwDice,
  );
  active.forEach((part, i) => (part.km = far[i] ?? 4 + 42 * throwDice()));
  const waiting = active.filter(({ activity, km }) => activity === 'stop' && km < 50).slice(0, WAITING);
  for (const part of waiting) part.waits = true;
  const silent = Array.from({ length: SILENT - known.length + awake.length }, (): Part => {
    return { activity: 'stop', speed: 0, km: 3 + 40 * throwDice(), silent: true };
  });
  return shuffle([...dealt, ...silent], throwDice);
}

function shuffle<T>(list: T[], throwDice: () => number): T[] {
  for (let i = list.length - 1; i > 0; i--) {
    const j = Math.floor(throwDice() * (i + 1));
    [list[i], list[j]] = [list[j], list[i]];
  }
  return list;
}

const inTown = ([u, v]: Uv) => Math.hypot((u - 3) / 14, v / 17) < 1;
const roadsFor = (kind: RoadKind) =>
  stretches.flatMap(({ road, metres, line }, stretch) =>
    road.kind === kind && metres > 300 && inTown(line[0]) ? [stretch] : [],
  );
const ROADS = { motor: roadsFor('motor'), main: roadsFor('main'), collector: roadsFor('collector') };

/** A random place on a road that fits this speed. */
function onTheRoad(speed: number, throwDice: () => number): RoadSpot {
  let kind: keyof typeof ROADS = speed > 40 ? 'main' : 'collector';
  if (speed > 78) kind = 'motor';
  const stretch = pick(ROADS[kind], throwDice());
  return { stretch, at: stretches[stretch].metres * (0.15 + 0.7 * throwDice()) };
}

/** For how many hours a vehicle that does not move has been in its state. */
function hoursOfStay({ waits, activity }: Part, throwDice: () => number) {
  if (waits) return 2.2 + 2 * throwDice();
  return activity === 'stop' ? 0.1 + 1.6 * throwDice() : 0.02 + 0.1 * throwDice();
}

export function pinOf(part: Part, throwDice: () => number): Pin {
  const { activity, speed, km } = part;
  const hours = hoursOfStay(part, throwDice);
  return {
    at: part.silent ? Math.round((5 + 4.5 * throwDice()) * 3600) : TEST_SECOND,
    silent: part.silent,
    activity,
    speed,
    spot: speed ? onTheRoad(speed, throwDice) : somewhere(throwDice),
    metres: Math.round(km * 1000),
    since: Math.round(speed ? 30 + 60 * throwDice() : hours * 3600),
  };
}

export function knownPin({ activity, speed = 0, at, clock, hours, km, silent }: KnownState): Pin {
  let since = speed ? 60 : 420;
  if (activity === 'stop') since = 2400;
  return {
    at: secondOf(clock),
    silent,
    activity,
    speed,
    spot: spotNear(at),
    metres: Math.round(km * 1000),
    since,
    engine: hours ? secondOf(`${hours}:30`) : undefined,
  };
}

/** A home from which the driven metres lead to the given place. */
export function homeFor({ spot, metres }: Pin, throwDice: () => number): RoadSpot {
  if (metres < 50) return spot;
  const wanted = Math.min(metres * 0.75, 14000);
  const choices = Array.from({ length: 16 }, () => somewhere(throwDice));
  const miss = (home: RoadSpot) => {
    const away = roadMetres(home, spot);
    return Math.abs(away - wanted) + (away > metres ? 3 * away : 0);
  };
  return choices.reduce((best, home) => (miss(home) < miss(best) ? home : best));
}

/** A place at some distance from home, for those who are on the road at midnight. */
export function midnightSpot(home: RoadSpot, throwDice: () => number): RoadSpot {
  return placeAt(16_000, home, () => somewhere(throwDice));
}

/** The same for somebody who only has a short way home. */
export function midnightSpotNear(home: RoadSpot, metres: number): RoadSpot {
  const [u, v] = gridAt(home);
  const away = (0.8 * metres) / 1000;
  return placeAt(metres, home, i => {
    const angle = (Math.PI * i) / 4;
    return spotNear([u + away * Math.cos(angle), v + away * Math.sin(angle)]);
  });
}

/** Of eight places, the one whose distance from home is nearest to the wanted one. */
function placeAt(metres: number, home: RoadSpot, make: (i: number) => RoadSpot): RoadSpot {
  const choices = Array.from({ length: 8 }, (_, i) => make(i));
  const miss = (spot: RoadSpot) => Math.abs(roadMetres(home, spot) - metres);
  return choices.reduce((best, spot) => (miss(spot) < miss(best) ? spot : best));
}

/** The distance of the given day: until the test moment, and in the afternoon back home. */
export function dayKm(life: Life, pin: Pin, throwDice: () => number): number {
  const home = roadMetres(pin.spot, life.home);
  const errands = pin.metres < 50 ? 0 : Math.max(home * 1.05, 60_000 + 90_000 * throwDice());
  const later = errands + (life.midnight ? NIGHT_METRES : 0);
  return (pin.metres + later) / 1000;
}
