import type { Life } from '../fleet/life';
import { legs, steps, type Step } from './outing';

/** Metres that night crews drive before midnight and after it. */
export const NIGHT_METRES = 40_000;

/** The last errands of those who were under way at midnight, and their way home. */
export function afterMidnight(life: Life, throwDice: () => number): Step[] {
  if (!life.midnight) return [];
  return steps(life, legs(life, life.midnight, life.home, NIGHT_METRES, throwDice), throwDice, true);
}

/** They leave again in the evening. */
export function beforeMidnight(life: Life, throwDice: () => number): Step[] {
  if (!life.midnight) return [];
  return steps(life, legs(life, life.home, life.midnight, NIGHT_METRES, throwDice), throwDice);
}
