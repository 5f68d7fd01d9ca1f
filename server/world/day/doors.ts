/*
 * Gives the door openings of a day in ascending order for vehicles: their number comes from
 * chance, and they are spread evenly over the time spent standing. Cash machines take theirs from
 * the day's incidents.
 */
import { isCashMachines } from '../../../src/app/domain/product-mode';
import { agenda } from './agenda';
import { incidents } from './incidents';
import { chance } from '../random';
import type { Asset } from '../types';

/** The seconds of a day at which a vehicle's door was opened. This only happens at some of its stops. */
export function doorsOpened(asset: Asset, day: number): readonly number[] {
  const { kind, seed } = asset.life;
  if (isCashMachines(asset.mode))
    return incidents(asset, day).flatMap(({ type, second }) => (type === 'DOOROPEN' ? second : []));
  if (kind === 'new') return [];
  // The square makes high numbers rare: a chance of 0.5 gives 10 openings, not 20.
  const count = Math.floor(41 * chance(seed, day, 52) ** 2);
  const stays = agenda(asset, day).phases.filter(({ activity }) => activity === 'stop');
  const standing = stays.reduce((sum, { from, to }) => sum + to - from, 0);
  const found: number[] = [];
  let before = 0;
  for (const { from, to } of stays) {
    // Counts in standing time only. With stays of 100 and 300 seconds and two openings, the
    // targets are 100 and 300, so both fall into the second stay, at its seconds 0 and 200.
    const next = () => Math.floor(((found.length + 0.5) * standing) / count) - before;
    while (found.length < count && next() < to - from) found.push(from + next());
    before += to - from;
  }
  return found;
}
