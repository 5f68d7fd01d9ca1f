/* Devices fall silent while they stand, and are heard again when they leave: so nothing is ever missing on their way. */
import { REFERENCE } from '../clock';
import type { Life } from '../fleet/life';
import { chance } from '../random';
import { metresOn } from './odometer';
import type { Step } from './outing';

/** One in twelve does so in a day's last stay, and a lost one for ever. */
function fallsSilent({ seed, lost }: Life, day: number): boolean {
  // the reference day begins with all devices
  return day === lost || (day !== REFERENCE.day - 1 && chance(seed, day, 1) < 0.08);
}

/** Whether it may have been silent at the midnight that begins a day: only then yesterday is worth a look. */
export const maySleep = (life: Life, day: number) =>
  fallsSilent(life, day - 1) || (fallsSilent(life, day - 2) && metresOn(life, day - 1) === 0);

/** Marks the stays of a day in which nothing is heard. */
export function silenced<Phase extends Step & { from: number; to: number }>(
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
