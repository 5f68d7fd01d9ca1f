import { inCycle, FIRST_DAY } from '../clock';
import type { Life } from '../fleet/life';
import { chance } from '../random';
import { metresByTimetable } from './timetable';

/** The number of working days before a day. Everybody has one free day a week, except night crews. */
const workedBefore = ({ seed, midnight }: Pick<Life, 'seed' | 'midnight'>, day: number) =>
  midnight ? day : day - Math.floor((day + (seed % 7)) / 7);

/** The day of the week, from 0 for Sunday, that is free. */
export const restDay = ({ seed }: Pick<Life, 'seed'>) => (10 - (seed % 7)) % 7;

/**
 * The distance driven before a day, or another value with `usual` and `spread`. It grows with each working day by about
 * the same amount, so no days have to be added up.
 */
export function grown(life: Pick<Life, 'seed' | 'midnight' | 'usual' | 'spread'>, day: number): number {
  const worked = workedBefore(life, day);
  return Math.round(life.usual * worked + life.spread * chance(life.seed, worked));
}

/** Metres that an asset drives on a day. */
export function metresOn(life: Life, day: number): number {
  if (life.timetable) return metresByTimetable(life, life.timetable, day);
  return grown(life, day + 1) - grown(life, day);
}

const ROLLS_OVER = 1_000_000_000;

/** Metres on the odometer after so many metres of a day; without them, at midnight, when the day begins. */
export function odometerOn(life: Life, day: number, driven = 0): number {
  let metres = life.odometer + driven;
  if (life.timetable) {
    for (let each = FIRST_DAY; each < day; each++) metres += metresOn(life, each);
    for (let each = day; each < FIRST_DAY; each++) metres -= metresOn(life, each);
  } else metres += grown(life, day) - grown(life, FIRST_DAY);
  return inCycle(metres, ROLLS_OVER);
}

/** Metres driven between two readings of an odometer. */
export const driven = (before = 0, after = 0) => inCycle(after - before, ROLLS_OVER);
