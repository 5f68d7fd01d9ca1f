/* How an asset moves through the town: from place to place, with a stop after each drive. */
import type { Activity, Life } from '../fleet/life';
import { gridAt, spotNear, stretches, type RoadSpot } from '../streets/network';
import { toLatLng } from '../streets/plan';
import { along, roadMetres, route, type Route } from '../streets/routes';
import { chance, pick } from '../random';
import { BLOCKS } from '../streets/blocks';

/** A way from one place to another. The odometer may show a little more or less than its length. */
export interface Leg {
  from: RoadSpot;
  to: RoadSpot;
  /** The metres that the odometer shows. */
  metres: number;
  route?: Route;
}

/** Something that an asset does for a while. `leg` is the way if it moves, `spot` the place if it does not. */
export interface DayStep {
  activity: Activity;
  seconds: number;
  metres: number;
  leg?: Leg;
  spot: RoadSpot;
  /** How much the speed changes around its average, from 0 to 1, and how often. */
  swing: number;
  waves: number;
  /** Whether the device is silent. */
  silent?: boolean;
}

const collectors = new Set(BLOCKS.flatMap(block => block.collectors));
/** Places of customers: along the streets of the town, and at the roads that lead out of it. */
const places = stretches.flatMap(({ road, metres }, stretch): RoadSpot[] => {
  if (collectors.has(road)) return [{ stretch, at: metres * 0.4 }];
  if (road.kind !== 'motor' || metres < 8000) return [];
  return [0.15, 0.3, 0.5, 0.7, 0.9].map(share => ({ stretch, at: metres * share }));
});

/** A random place in the town. */
export function somewhere(throwDice: () => number): RoadSpot {
  const { stretch, at } = pick(places, throwDice());
  return { stretch, at: Math.min(at * (0.4 + 1.6 * throwDice()), stretches[stretch].metres - 10) };
}

/** Whether a place lies in the zone in which somebody works: to the left of each of its sides. */
function isInZone({ zone = [] }: Life, spot: RoadSpot): boolean {
  const { lat, lng } = toLatLng(...gridAt(spot));
  return zone.every((from, i) => {
    const to = zone[(i + 1) % zone.length];
    return (to.lng - from.lng) * (lat - from.lat) >= (to.lat - from.lat) * (lng - from.lng);
  });
}

/** The next place to go to. Walkers stay in their street and zone, or leave both for a while. */
function errand(life: Life, leaves: boolean, throwDice: () => number): RoadSpot {
  const { kind, home } = life;
  if (kind !== 'walking') return somewhere(throwDice);
  if (leaves) {
    const [u, v] = gridAt(home);
    return spotNear([u + 1.5, v + 1], road => road.kind === 'collector');
  }
  const spot = { stretch: home.stretch, at: stretches[home.stretch].metres * (0.1 + 0.8 * throwDice()) };
  return isInZone(life, spot) ? spot : home;
}

const CANDIDATES = 5;
const MOST_LEGS = 40;
const MOST_TRIES = 80;

/** Ways from one place to the next, with about so many metres together. The odometer shows exactly this distance. */
export function legs(
  life: Life,
  from: RoadSpot,
  to: RoadSpot,
  metres: number,
  throwDice: () => number,
  usual = metres / 7,
): Leg[] {
  const found: Leg[] = [];
  const reach = life.kind === 'walking' ? 300 : Math.max(usual, 4000);
  let here = from;
  let left = metres;
  let direct = roadMetres(from, to);
  for (let tries = 0; left > direct * 1.15 + reach * 0.2 && found.length < MOST_LEGS && tries < MOST_TRIES; tries++) {
    const leaves = throwDice() < 0.07 && left > 4000;
    const last = left < direct + reach * 2.2;
    let best: { spot: RoadSpot; there: number; back: number; miss: number } | undefined;
    for (let i = 0; i < CANDIDATES; i++) {
      const spot = errand(life, leaves, throwDice);
      const there = roadMetres(here, spot);
      const back = roadMetres(spot, to);
      const miss =
        last || there + back > left
          ? Math.abs(there + back - left)
          : Math.abs(there - reach * (0.6 + 0.8 * throwDice())) / 4;
      if (there > 50 && (!best || miss < best.miss)) best = { spot, there, back, miss };
    }
    // another place is needed if the way over this one would be too long
    if (!best || best.there + best.back - left > Math.min(left - direct, metres * 0.05)) continue;
    found.push({ from: here, to: best.spot, metres: best.there });
    left -= best.there;
    here = best.spot;
    direct = best.back;
  }
  if (direct > 1) found.push({ from: here, to, metres: direct });
  return spread(found, metres);
}

/** Changes the lengths of the ways, so that their sum is exactly this distance. */
function spread(found: Leg[], metres: number): Leg[] {
  const sum = found.reduce((all, leg) => all + leg.metres, 0);
  let before = 0;
  let given = 0;
  for (const leg of found) {
    before += leg.metres;
    const until = Math.round((metres * before) / sum);
    leg.metres = until - given;
    given = until;
  }
  return found;
}

const WALK = 4.2;
const usualSpeed = (life: Life, metres: number) =>
  life.kind === 'walking'
    ? WALK
    : Math.min(18 + 10.5 * Math.log(1 + metres / 1000), life.limit - 12) * (0.88 + 0.24 * chance(life.seed, 5));

export function drive(life: Life, leg: Leg, metres: number, seconds?: number): DayStep {
  const duration = Math.max(Math.round(seconds ?? (metres * 3.6) / usualSpeed(life, leg.metres)), 1);
  const swing = swingOf(life, metres, duration);
  return {
    activity: 'drive',
    seconds: duration,
    metres,
    leg,
    spot: leg.from,
    swing,
    waves: Math.max(1, Math.round(duration / 260)),
  };
}

/** How much the speed may change without getting above the limit. */
const swingOf = (life: Life, metres: number, seconds: number) =>
  Math.max(0, Math.min(0.85, (life.limit - 1) / Math.max((metres * 3.6) / seconds, 1) - 1));

/** A drive that is too fast for a while: its speed rises from just above the limit to this one, and falls again. */
function rush(life: Life, leg: Leg, top: number, seconds: number): DayStep {
  const { mean, swing } = above(life, top);
  const metres = Math.round((mean * seconds) / 3.6);
  return { activity: 'speed', seconds, metres, leg, spot: leg.from, swing, waves: 1 };
}
function above({ limit }: Life, top: number) {
  const mean = (top + Math.min(top, limit + 2)) / 2;
  return { mean, swing: top / mean - 1 };
}

/** Changes the highest speed of such a drive. */
export function hurry(life: Life, step: DayStep, top: number): void {
  const { mean, swing } = above(life, top);
  step.seconds = Math.round((step.metres * 3.6) / mean);
  step.swing = swing;
}

/** The average speed behind a tow truck, in km/h. It never gets faster than a quarter above that. */
const TOWING = 48;

/** Has a drive towed instead. */
export function tow(step: DayStep): void {
  step.activity = 'tow';
  step.seconds = Math.max(step.seconds, Math.ceil((step.metres * 3.6) / TOWING));
  step.swing = Math.min(step.swing, 0.25);
}

export const stand = (activity: Activity, spot: RoadSpot, seconds: number): DayStep => ({
  activity,
  seconds: Math.round(seconds),
  metres: 0,
  spot,
  swing: 0,
  waves: 1,
});

/** The steps for these ways, with a stop after each but the last. Some drives are too fast. */
export function steps(life: Life, ways: readonly Leg[], throwDice: () => number): DayStep[] {
  return ways.flatMap((leg, i): DayStep[] => {
    const found: DayStep[] = [];
    if (life.kind === 'driven' && leg.metres > 9000 && throwDice() < 0.16) {
      const fast = rush(life, leg, life.limit + 3 + throwDice() * 14, 40 + Math.round(throwDice() * 80));
      const first = Math.round((leg.metres - fast.metres) * (0.3 + throwDice() * 0.4));
      found.push(drive(life, leg, first), fast, drive(life, leg, leg.metres - fast.metres - first));
    } else if (life.kind === 'walking' && leg.from.stretch !== leg.to.stretch) {
      found.push(...walk(life, leg));
    } else {
      found.push(drive(life, leg, leg.metres));
    }
    if (i < ways.length - 1) found.push(...pause(life, leg.to, throwDice));
    return found;
  });
}

/** The position on a walk is looked at each time after so many metres. */
const STRIDE = 5;

/** A walk to another street. The parts of it that lie outside of the zone count as "too fast". */
function walk(life: Life, leg: Leg): DayStep[] {
  const way = routeOf(leg);
  const isInside = (metres: number) => isInZone(life, along(way, (metres * way.metres) / leg.metres));
  const parts: DayStep[] = [];
  let from = 0;
  while (from < leg.metres) {
    const inside = isInside(from);
    let to = from + STRIDE;
    while (to < leg.metres && isInside(to) === inside) to += STRIDE;
    to = Math.min(to, leg.metres);
    parts.push({ ...drive(life, leg, to - from), activity: inside ? 'drive' : 'speed' });
    from = to;
  }
  return parts;
}

function pause(life: Life, spot: RoadSpot, throwDice: () => number): DayStep[] {
  if (life.kind === 'walking') {
    // people work where they are: outside of their zone, they only wait
    let activity: Activity = 'tow';
    if (isInZone(life, spot)) activity = throwDice() < 0.22 ? 'idle' : 'drive';
    return [stand(activity, spot, 240 + 1500 * throwDice())];
  }
  const idle = stand('idle', spot, 240 + 1200 * throwDice() ** 2);
  const stop = stand('stop', spot, 360 + 2400 * throwDice() ** 2);
  const share = throwDice();
  if (share < 0.4) return [idle];
  return share < 0.65 ? [idle, stop] : [stop];
}

export const engineRuns = (activity: Activity) => activity !== 'stop' && activity !== 'tow';
export const metresOf = (some: readonly DayStep[]) => some.reduce((total, step) => total + step.metres, 0);
export const sum = (some: readonly DayStep[]) => some.reduce((total, step) => total + step.seconds, 0);

/** Changes the steps so that the engine runs for exactly this time. First the stops are changed, then the drives. */
export function runFor(life: Life, all: readonly DayStep[], seconds: number): void {
  const running = all.filter(step => engineRuns(step.activity));
  const pauses = running.filter(step => !step.leg);
  const drives = running.filter(step => step.leg && step.activity === 'drive');
  const left = seconds - sum(running) + sum(pauses);
  // people work during their stops
  const most = life.kind === 'walking' ? Infinity : 1.6;
  shrink(life, pauses, Math.min(Math.max(left / sum(pauses), 0.3), most));
  if (drives.length) shrink(life, drives, (seconds - sum(running) + sum(drives)) / sum(drives));
  (drives[0] ?? pauses[0]).seconds += seconds - sum(running);
}

/** Changes the duration of steps by a factor. */
export function shrink(life: Life, some: readonly DayStep[], share: number): void {
  for (const step of some) {
    step.seconds = Math.max(1, Math.floor(step.seconds * share));
    if (step.leg) step.swing = swingOf(life, step.metres, step.seconds);
  }
}

/** The route of a way. It is only calculated when it is needed. */
export const routeOf = (leg: Leg): Route => (leg.route ??= route(leg.from, leg.to));
