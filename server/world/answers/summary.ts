import { isWorkforce } from '../../../src/app/domain/product-mode';
import { dayOfDate, momentOf } from '../clock';
import { digest } from '../day/digest';
import type { Asset, DaySummary } from '../types';

/** "0:14:24:10": days, hours, minutes and seconds. */
const duration = (seconds: number) =>
  [seconds / 86_400, (seconds / 3600) % 24, (seconds / 60) % 60, seconds % 60].map(Math.floor).join(':');

/** One day of an asset; of the current day, what has passed until now. */
export function summary(asset: Asset, date: string, now?: Date): DaySummary {
  const day = dayOfDate(date);
  const { seconds, metres } = digest(asset, day, now && secondsUntil(day, now));
  const works = isWorkforce(asset.mode);
  return {
    vin: asset.vin,
    plateNo: asset.plateNo,
    date,
    runningDuration: duration(works ? 0 : seconds.drive),
    idleDuration: duration(seconds.idle),
    stopDuration: duration(seconds.stop),
    towedDuration: duration(works ? 0 : seconds.tow),
    workingDuration: duration(works ? seconds.drive : 0),
    outofzoneDuration: duration(works ? seconds.speed + seconds.tow : 0),
    odometer: (metres / 1000).toFixed(1),
  };
}

/** How much of a day has passed. */
export function secondsUntil(day: number, now: Date): number {
  const today = momentOf(now);
  return day < today.day ? 86_400 : day > today.day ? 0 : today.second;
}
