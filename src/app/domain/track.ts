import type { TrackPoint } from '../interfaces/track';
import { placeOf, type Position } from './place';
import { localClock, localDay, readTime } from './time';

/** A point of a vehicle's track, read once for all who draw, count or play it. */
export interface TrackedPoint {
  /** On the clock of this device; null where the server's text is no time. */
  time: Date | null;
  /** Null where the device had no position. */
  place: Position | null;
  speed: number;
  /** Since the point before. */
  metres: number;
  /** Empty on the move without a reported status. */
  status: string;
}

export const readTrackPoint = (point: TrackPoint): TrackedPoint => ({
  time: readTime(point.timeStamp),
  place: placeOf(point),
  speed: Number(point.speed) || 0,
  metres: Number(point.odometer) || 0,
  status: String(point.vehicleStatus ?? ''),
});

/** The places of a track in their order, without the points that have none. */
export const placesOf = (points: readonly TrackedPoint[]): Position[] => points.flatMap(({ place }) => place ?? []);

/** A period cut at each midnight: the server takes one date at a time. */
export function datesOf(from: Date, to: Date) {
  const dates: { date: string; from: string; to: string }[] = [];
  for (let start = from; start <= to;) {
    const midnight = new Date(start.getFullYear(), start.getMonth(), start.getDate() + 1);
    dates.push({ date: localDay(start), from: localClock(start), to: midnight > to ? localClock(to) : '23:59:59' });
    start = midnight;
  }
  return dates;
}
