/* The engines' running time. */
import type { Life } from '../fleet/life';
import { chance } from '../random';
import { grown } from './odometer';
import { runsByTimetable } from './timetable';

const HOUR = 3600;

/** When the engine of an asset that does not move has to run. */
export type Duty = 'always' | 'by day' | 'by night';
export function dutyOf({ seed }: Life): Duty {
  const share = chance(seed, 41);
  if (share < 0.3) return 'always';
  return share < 0.75 ? 'by day' : 'by night';
}
const HOURS: Record<Duty, Pick<Life, 'usual' | 'spread'>> = {
  always: { usual: 24 * HOUR, spread: 0 },
  'by day': { usual: 10 * HOUR, spread: 3 * HOUR },
  'by night': { usual: 10 * HOUR, spread: 2 * HOUR },
};

/** The metres for each hour of running or, for a person, of work including breaks. */
const pace = ({ kind, seed }: Life) => (kind === 'walking' ? 900 : 35_000 * (0.88 + 0.24 * chance(seed, 5)));

/**
 * The engine's running time before a day, in seconds. It is derived from the distance, so that no days have to be added
 * up.
 */
function ranBefore(life: Life, day: number): number {
  if (life.kind === 'fixed') return grown({ seed: life.seed, ...HOURS[dutyOf(life)] }, day);
  return Math.round((grown(life, day) * HOUR) / pace(life));
}

/** The engine's running time between two days, in seconds. */
export function ranBetween(life: Life, first: number, day: number): number {
  const { timetable } = life;
  if (!timetable) return ranBefore(life, day) - ranBefore(life, first);
  let seconds = 0;
  for (let each = first; each < day; each++) seconds += runsByTimetable(life, timetable, each);
  return seconds;
}
