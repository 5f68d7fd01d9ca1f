import { type CountedEvent, eventsOf } from './alerts';
import { DAY, dayOfDate, momentOf } from '../clock';
import { digest } from '../day/digest';
import type { Activity } from '../fleet/life';
import { chance } from '../random';
import type { Asset } from '../types';

/** The sums of some days. */
interface Sums {
  seconds: Record<Activity, number>;
  metres: number;
  topSpeed: number;
}

/** Adds up the days of an asset. Of today, only the time until now counts. */
export function summary(asset: Asset, dates: readonly string[], now: Date): Sums {
  const sums: Sums = { seconds: { drive: 0, speed: 0, idle: 0, stop: 0, tow: 0 }, metres: 0, topSpeed: 0 };
  for (const date of dates) {
    const day = dayOfDate(date);
    const { seconds, metres, topSpeed } = digest(asset, day, secondsUntil(day, now));
    for (const activity of Object.keys(seconds) as Activity[]) sums.seconds[activity] += seconds[activity];
    sums.metres += metres;
    sums.topSpeed = Math.max(sums.topSpeed, topSpeed);
  }
  return sums;
}

/**
 * How often a driver braked and accelerated hard, drifted, and drove without a seat belt. Longer distances have more of
 * these.
 */
export function faults(asset: Asset, date: string, now: Date) {
  const { metres } = summary(asset, [date], now);
  const day = dayOfDate(date);
  const often = (n: number, per100km: number) =>
    Math.floor((metres / 100_000) * per100km * chance(asset.life.seed, day, n) ** 2);
  const counted = (event: CountedEvent) => eventsOf(asset, day, secondsUntil(day, now), event);
  return {
    braking: counted('HARSHBRAKING'),
    acceleration: often(62, 3),
    drift: often(63, 1),
    belt: counted('SEATBELT'),
  };
}

/** The seconds of a day that have passed. */
export function secondsUntil(day: number, now: Date): number {
  const today = momentOf(now);
  if (day === today.day) return today.second;
  return day < today.day ? DAY : 0;
}
