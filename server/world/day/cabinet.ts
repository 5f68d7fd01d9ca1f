import { DAY, momentAt, momentOf } from '../clock';
import { chance } from '../random';
import type { Asset } from '../types';
import type { Phase } from './agenda';

/** A cash machine must not be warmer, unless a user has set another limit. */
export const WARMEST = 30;

/** The temperature in a cash machine. Its cooling fails in the phases with the activity `speed`. */
export function cabinetWarmth({ life }: Asset, { activity }: Phase, second: number): number {
  const hour = Math.floor(second / 3600);
  const sun = 2 * Math.exp(-((hour - 15) ** 2) / 18);
  return Math.round(10 * ((activity === 'speed' ? 33 : 21) + 1.5 * chance(life.seed, hour) + sun)) / 10;
}

export function isTooWarm(asset: Asset, day: number, phase: Phase, second: number): boolean {
  const at = momentAt(day, second);
  const limit = asset.life.warmest?.findLast(({ since }) => since <= at)?.degrees ?? WARMEST;
  return cabinetWarmth(asset, phase, second) > limit;
}

/** The seconds of a day at which a cash machine becomes too warm. */
export function warmings(asset: Asset, day: number, phases: readonly Phase[]): number[] {
  const changes = (asset.life.warmest ?? []).map(({ since }) => momentOf(since)).filter(change => change.day === day);
  const hours = Array.from({ length: DAY / 3600 }, (_, hour) => hour * 3600);
  const seconds = [...hours, ...phases.map(({ from }) => from), ...changes.map(({ second }) => second + 1)];
  let before = true; // who is too warm at midnight has been so before
  return seconds
    .sort((a, b) => a - b)
    .filter(second => {
      const now = isTooWarm(
        asset,
        day,
        phases.findLast(({ from }) => from <= second)!,
        second,
      );
      const begins = now && !before;
      before = now;
      return begins;
    });
}
