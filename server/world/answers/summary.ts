import { eventsOf } from './alerts';
import { dayOfDate, momentOf } from '../clock';
import { digest } from '../day/digest';
import type { Activity } from '../fleet/life';
import { chance } from '../random';
import type { Asset } from '../types';

/** What some days came to. */
interface Sums {
  seconds: Record<Activity, number>;
  metres: number;
  topSpeed: number;
}

/** Some days of an asset added up; of the current day, what has passed until now. */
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

/** How often a driver braked hard, raced away and drifted, more often on long ways, and left the belt off. */
export function faults(asset: Asset, date: string, now: Date) {
  const { metres } = summary(asset, [date], now);
  const day = dayOfDate(date);
  const often = (n: number, per100km: number) =>
    Math.floor((metres / 100_000) * per100km * chance(asset.life.seed, day, n) ** 2);
  const belt = eventsOf(asset, day, secondsUntil(day, now), 'SEATBELT');
  return { braking: often(61, 4), acceleration: often(62, 3), drift: often(63, 1), belt };
}

/** How much of a day has passed. */
export function secondsUntil(day: number, now: Date): number {
  const today = momentOf(now);
  return day < today.day ? 86_400 : day > today.day ? 0 : today.second;
}
