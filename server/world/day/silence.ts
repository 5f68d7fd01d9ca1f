/*
 * Times in which devices are silent. This only happens while they stand still, so that no part of a track is missing.
 */
import type { Life } from '../fleet/life';
import { chance } from '../random';
import { metresOn } from './odometer';
import type { DayStep } from './outing';

/**
 * Whether the device is silent during the last stop of a day. This happens to one in twelve; a lost device is silent
 * for ever.
 */
function fallsSilent({ seed, lost }: Life, day: number): boolean {
  return day === lost || chance(seed, day, 1) < 0.08;
}

/** Whether the device may have been silent at midnight: only then the day before has to be looked at. */
export const maySleep = (life: Life, day: number) =>
  fallsSilent(life, day - 1) || (fallsSilent(life, day - 2) && metresOn(life, day - 1) === 0);

/** Marks the stops of a day in which the device is silent. */
export function silenced<Phase extends DayStep & { from: number; to: number }>(
  life: Life,
  day: number,
  phases: readonly Phase[],
  asleep: boolean,
): readonly Phase[] {
  const [first, ...others] = phases;
  const found = asleep && first.activity === 'stop' ? [{ ...first, silent: true }, ...others] : [...phases];
  const last = found[found.length - 1];
  if (last.activity !== 'stop' || last.silent || !fallsSilent(life, day)) return found;
  const from = last.from + Math.floor((last.to - last.from) * (0.1 + 0.6 * chance(life.seed, day, 2)));
  if (from === last.from) return found;
  return [...found.slice(0, -1), { ...last, to: from }, { ...last, from, silent: true }];
}
