import { dateOf, datesBetween, type Period } from './time';
import { day, driven, fromWallClock, record, type Asset, type Doing } from './world';

/** What an asset did from one moment to another. */
interface Stretch {
  doing: Doing;
  from: Date;
  to: Date;
  metres: number;
  place: string;
}

/** An asset's stretches within a period: the first and the last are cut, and none ends at midnight. */
export function stretches(asset: Asset, from: Date, to: Date): Stretch[] {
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

/** From each departure to the next stop, idling and pauses of up to so many seconds included. */
export function tripsBetween(asset: Asset, from: Date, to: Date, pause = 0): Period[] {
  const trips: Period[] = [];
  let moving = false;
  for (const stretch of stretches(asset, from, to)) {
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

/** Seconds of running and idling, and the metres by which the odometer has grown. */
export function measure(asset: Asset, from: Date, to: Date) {
  const seconds = { drive: 0, idle: 0, stop: 0, tow: 0 };
  for (const stretch of stretches(asset, from, to)) seconds[stretch.doing] += (+stretch.to - +stretch.from) / 1000;
  const metres = driven(record(asset, from).odometer, record(asset, to).odometer);
  return { running: seconds.drive, idle: seconds.idle, metres };
}
