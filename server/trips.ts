import { dateOf, datesBetween, type Period } from './time';
import { day, driven, fromWallClock, record, type Activity, type Asset } from './world';

/** A time in which an asset did one thing. */
interface Stretch {
  doing: Activity;
  from: Date;
  to: Date;
  metres: number;
  place: string;
}

/**
 * What an asset did within a period, one stretch after the other. The first and the last are cut to the period.
 * Midnight does not end a stretch.
 */
export function stretchesBetween(asset: Asset, from: Date, to: Date): Stretch[] {
  const found: Stretch[] = [];
  for (const date of datesBetween(dateOf(from), dateOf(to))) {
    const midnight = +fromWallClock(`${date} 00:00:00`);
    for (const segment of day(asset, date).segments) {
      const start = Math.max(midnight + segment.from * 1000, +from);
      const end = Math.min(midnight + segment.to * 1000, +to);
      if (start >= end) continue;
      const share = (end - start) / 1000 / (segment.to - segment.from);
      const metres = segment.metres * share;
      const last = found.at(-1);
      if (segment.from === 0 && last?.doing === segment.doing && +last.to === start) {
        last.to = new Date(end);
        last.metres += metres;
      } else {
        found.push({ doing: segment.doing, from: new Date(start), to: new Date(end), metres, place: segment.place });
      }
    }
  }
  return found;
}

/** The trips within a period. Idling and stops of up to `pause` seconds don't end a trip. */
export function tripsBetween(asset: Asset, from: Date, to: Date, pause = 0): Period[] {
  const trips: Period[] = [];
  let moving = false;
  for (const stretch of stretchesBetween(asset, from, to)) {
    const last = trips.at(-1);
    if (stretch.doing === 'stop') moving &&= +stretch.to - +stretch.from <= pause * 1000;
    else if (moving && last) last.to = stretch.to;
    else if (stretch.doing !== 'idle') {
      trips.push({ from: stretch.from, to: stretch.to });
      moving = true;
    }
  }
  return trips;
}

/** The seconds of driving and idling, and the driven metres: none if the period ends before it begins. */
export function measure(asset: Asset, from: Date, to: Date) {
  const seconds = { drive: 0, speed: 0, idle: 0, stop: 0, tow: 0 };
  for (const stretch of stretchesBetween(asset, from, to))
    seconds[stretch.doing] += (+stretch.to - +stretch.from) / 1000;
  const metres = to <= from ? 0 : driven(record(asset, from).odometer, record(asset, to).odometer);
  return { running: seconds.drive, idle: seconds.idle, metres };
}
