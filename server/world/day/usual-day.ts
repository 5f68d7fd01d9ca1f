/* The day of what drives or walks by its habits alone, after the reference day. */
import { DAY } from '../clock';
import { ranBetween } from './engine-time';
import type { Life } from '../fleet/life';
import type { Spot } from '../streets/network';
import { metresOn } from './odometer';
import { engineRuns, legs, runFor, shrink, stand, steps, sum, type Step } from './outing';
import { chance } from '../random';

const HOUR = 3600;
/** Nobody leaves for less. */
const LEAST_METRES = 200;
/** Less is too short for two tours. */
const LEAST_FOR_NIGHT = 60_000;
/** The share of days on which a vehicle ends on the hook. */
const BREAKDOWNS = 0.03;

/** A fleet works around the clock: so there is something to see at any hour. */
type Shift = 'day' | 'evening' | 'night';
const shiftOf = ({ kind, seed, midnight }: Life, metres: number): Shift => {
  if (kind === 'driven' && metres < LEAST_FOR_NIGHT) return 'day';
  const share = midnight ? 1 : chance(seed, 3);
  return share < 0.5 ? 'day' : share < 0.7 ? 'evening' : 'night';
};

export function usualDay(life: Life, day: number, throwDice: () => number): Step[] {
  const { seed, home, midnight = home } = life;
  const metres = metresOn(life, day);
  if (metres < LEAST_METRES) return [stand('stop', home, DAY)];
  const shift = shiftOf(life, metres);
  const tour = (from: Spot, to: Spot, length: number) =>
    steps(life, legs(life, from, to, length, throwDice, metres / 7), throwDice);
  // who works at night has one part of it after midnight, and the other before the next one
  const early = shift === 'night' ? Math.round(metres * (0.35 + 0.35 * chance(seed, 6))) : 0;
  const morning = early ? tour(midnight, home, early) : [];
  const later = tour(home, midnight, metres - early);
  // people also work where they end, or one who was only sent away would not have worked at all
  if (life.kind === 'walking') later.push(stand('drive', midnight, HOUR));
  if (life.kind === 'driven' && throwDice() < BREAKDOWNS) breakDown(throwDice() < 0.5 ? later : morning, throwDice);

  const all = [...morning, ...later];
  runFor(life, all, ranBetween(life, day, day + 1));
  const rests = all.filter(step => !step.leg && !engineRuns(step.activity));
  shrink(life, rests, Math.min(1, Math.max(0, 1 - (sum(all) - DAY + HOUR) / sum(rests))));
  // at midnight they are under way, or have a break at home
  const pause = () => (life.midnight ? 0 : Math.round(600 + 1200 * throwDice()));
  const free = DAY - sum(all);
  if (shift === 'night') {
    const [first, last] = [Math.min(pause(), free / 4), Math.min(pause(), free / 4)].map(Math.floor);
    const rest = stand('stop', home, free - first - last);
    return [stand('stop', home, first), ...morning, rest, ...later, stand('stop', midnight, last)];
  }
  const begin = shift === 'day' ? 4 + 5 * chance(seed, 4) : 11.5 + 4 * chance(seed, 4);
  const start = Math.min(free - 900, Math.round(begin * HOUR + 1800 * throwDice()));
  return [stand('stop', home, start), ...later, stand('stop', home, free - start)];
}

/** One of the later drives is done by a tow truck, and the vehicle stays on it for some hours. */
function breakDown(tour: Step[], throwDice: () => number): void {
  const ways = [...new Set(tour.flatMap(({ leg }) => leg ?? []))];
  if (ways.length < 3) return;
  const towed = ways[1 + Math.floor((ways.length - 2) * throwDice())];
  for (const step of tour) if (step.leg === towed) step.activity = 'tow';
  const end = tour.findLastIndex(({ leg }) => leg === towed) + 1;
  const next = tour.findIndex(({ leg }, i) => i >= end && leg);
  tour.splice(end, next - end, stand('tow', towed.to, (2 + 5 * throwDice()) * HOUR));
}
