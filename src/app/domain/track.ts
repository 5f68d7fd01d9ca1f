import type { TrackPoint } from '../interfaces/track';
import { placeOf, type Position } from './place';
import { localClock, localDay, readTime } from './time';

/** A point of a vehicle's track. */
export interface TrackedPoint {
  /** In this device's time zone. Null if the server's text can't be read. */
  time: Date | null;
  /** Null if the device had no position. */
  place: Position | null;
  speed: number;
  /** The distance from the point before. */
  metres: number;
  /** Empty if the vehicle was moving and has not reported a status. */
  status: string;
}

export const readTrackPoint = (point: TrackPoint): TrackedPoint => ({
  time: readTime(point.timeStamp),
  place: placeOf(point),
  speed: Number(point.speed) || 0,
  metres: Number(point.odometer) || 0,
  status: String(point.vehicleStatus ?? ''),
});

/** The places of a track in their order. Points without a position are left out. */
export const placesOf = (points: readonly TrackedPoint[]): Position[] => points.flatMap(({ place }) => place ?? []);

/** Splits a period at each midnight, because the server accepts a single date. */
export function splitAtMidnight(from: Date, to: Date) {
  const dates: { date: string; from: string; to: string }[] = [];
  for (let start = from; start <= to;) {
    const midnight = new Date(start.getFullYear(), start.getMonth(), start.getDate() + 1);
    dates.push({ date: localDay(start), from: localClock(start), to: midnight > to ? localClock(to) : '23:59:59' });
    start = midnight;
  }
  return dates;
}
