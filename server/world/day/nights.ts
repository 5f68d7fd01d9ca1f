import type { Life } from '../fleet/life';
import { legs, steps, type DayStep } from './outing';

/** The metres that night crews drive around midnight. */
export const NIGHT_METRES = 40_000;

/** The end of a night's work, for those who are on the road at midnight, and their way home. */
export function afterMidnight(life: Life, throwDice: () => number): DayStep[] {
  if (!life.midnight) return [];
  return steps(life, legs(life, life.midnight, life.home, NIGHT_METRES, throwDice), throwDice, true);
}

/** The beginning of the next night's work, in the evening. */
export function beforeMidnight(life: Life, throwDice: () => number): DayStep[] {
  if (!life.midnight) return [];
  return steps(life, legs(life, life.home, life.midnight, NIGHT_METRES, throwDice), throwDice);
}
