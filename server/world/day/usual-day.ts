/* The day of an asset that drives or walks. */
import { DAY } from '../clock';
import { ranBetween } from './engine-time';
import type { Life } from '../fleet/life';
import type { RoadSpot } from '../streets/network';
import { metresOn } from './odometer';
import { engineRuns, hurry, legs, runFor, shrink, stand, steps, sum, tow, type DayStep } from './outing';
import { chance } from '../random';

const HOUR = 3600;
/** A shorter distance is not driven at all. */
const LEAST_METRES = 200;
/** With less than this, the day is not long enough for two tours. */
const LEAST_FOR_NIGHT = 60_000;
/** The share of days on which a vehicle breaks down and is towed. */
const BREAKDOWNS = 0.03;

/** Vehicles work in three shifts, so that some of them drive at any hour. */
type Shift = 'day' | 'evening' | 'night';
const shiftOf = ({ kind, seed, midnight }: Life, metres: number): Shift => {
  if (kind === 'driven' && metres < LEAST_FOR_NIGHT) return 'day';
  const share = midnight ? 1 : chance(seed, 3);
  if (share < 0.5) return 'day';
  return share < 0.7 ? 'evening' : 'night';
};

/** The second of the day after which a person's work begins within half an hour. Undefined for those who work at night. */
export function workBegin(life: Life, shift = shiftOf(life, life.usual)): number | undefined {
  const share = chance(life.seed, 4);
  return shift === 'night' ? undefined : HOUR * (shift === 'day' ? 4 + 5 * share : 11.5 + 4 * share);
}

export function usualDay(life: Life, day: number, throwDice: () => number): DayStep[] {
  const { seed, home, midnight = home } = life;
  const metres = metresOn(life, day);
  if (metres < LEAST_METRES) return [stand('stop', home, DAY)];
  const shift = shiftOf(life, metres);
  const tour = (from: RoadSpot, to: RoadSpot, length: number) =>
    steps(life, legs(life, from, to, length, throwDice, metres / 7), throwDice);
  // a night shift has two parts: one after midnight, and one before the next
  const early = shift === 'night' ? Math.round(metres * (0.35 + 0.35 * chance(seed, 6))) : 0;
  const morning = early ? tour(midnight, home, early) : [];
  const later = tour(home, midnight, metres - early);
  // people always work at the end of their way: otherwise somebody who only had a short way would not work at all
  if (life.kind === 'walking') later.push(stand('drive', midnight, HOUR));
  if (life.kind === 'driven' && throwDice() < BREAKDOWNS) breakDown(throwDice() < 0.5 ? later : morning, throwDice);

  const all = [...morning, ...later];
  // most drive only a little too fast, and a few much too fast
  if (life.kind === 'driven') {
    for (const step of all.filter(({ activity }) => activity === 'speed'))
      hurry(life, step, life.limit + 3 - 5 * Math.log(Math.max(throwDice(), 0.001)));
  }
  runFor(life, all, ranBetween(life, day, day + 1));
  // a tow may take so long that the other stops have to be shorter
  const rests = all.filter(step => !step.leg && !engineRuns(step.activity));
  shrink(life, rests, Math.min(1, Math.max(0, 1 - (sum(all) - DAY + HOUR) / sum(rests))));
  const free = DAY - sum(all);
  if (life.midnight) return aroundTheClock([...morning, stand('stop', home, 0), ...later], free);
  if (shift === 'night') {
    // at midnight, they have a break at home
    const pause = () => Math.floor(Math.min(600 + 1200 * throwDice(), free / 4));
    const first = pause();
    const last = pause();
    const rest = stand('stop', home, free - first - last);
    return [stand('stop', home, first), ...morning, rest, ...later, stand('stop', home, last)];
  }
  const start = Math.min(free - 900, Math.round(workBegin(life, shift)! + 1800 * throwDice()));
  return [stand('stop', home, start), ...later, stand('stop', home, free - start)];
}

/** The tour of a night crew: its stops are a little longer than others, because there is no long one. */
function aroundTheClock(tour: DayStep[], free: number): DayStep[] {
  const stops = tour.filter(({ activity }) => activity === 'stop');
  const more = Math.floor(free / stops.length);
  for (const stop of stops) stop.seconds += more;
  stops[0].seconds += free - more * stops.length;
  return tour;
}

/** Has the vehicle towed during one of its later drives, and stand for some hours afterwards. */
function breakDown(tour: DayStep[], throwDice: () => number): void {
  const ways = [...new Set(tour.flatMap(({ leg }) => leg ?? []))];
  if (ways.length < 3) return;
  const towed = ways[1 + Math.floor((ways.length - 2) * throwDice())];
  for (const step of tour) if (step.leg === towed) tow(step);
  const end = tour.findLastIndex(({ leg }) => leg === towed) + 1;
  const next = tour.findIndex(({ leg }, i) => i >= end && leg);
  tour.splice(end, next - end, stand('tow', towed.to, (2 + 5 * throwDice()) * HOUR));
}
