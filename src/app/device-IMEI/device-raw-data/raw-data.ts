import { isFailure } from '../../domain/reply';
import { dayAfter, localClock, localDay, withSeconds } from '../../domain/time';
import type { RawDataRequest, RawFrameRow } from '../../interfaces/diagnostics';

export const RAW_DATA_DAYS = ['today', 'yesterday'] as const;
export type RawDataDay = (typeof RAW_DATA_DAYS)[number];

/** A part of a day, in this device's time zone. */
export interface RawDataTimes {
  /** "2026-10-20" */
  date: string;
  /** "14:05:09" */
  timeFrom: string;
  timeTo: string;
}

/** Today until now, or all of yesterday. */
export const rawDataTimes = (day: RawDataDay, now: Date): RawDataTimes =>
  day === 'today'
    ? { date: localDay(now), timeFrom: '00:00:00', timeTo: localClock(now) }
    : { date: dayAfter(now, -1), timeFrom: '00:00:00', timeTo: '23:59:59' };

export const rawDataRequest = (imei: string, { date, timeFrom, timeTo }: RawDataTimes): RawDataRequest => ({
  imei,
  fromDate: `${date} ${withSeconds(timeFrom)}`,
  toDate: `${date} ${withSeconds(timeTo)}`,
});

/** A frame as the server sends it. Any of its fields may be missing. */
export type Frame = Partial<RawFrameRow> | null;

/** The frames of an answer: its second element. Null if the answer has another form. */
export function framesOf(reply: unknown): readonly Frame[] | null {
  if (isFailure(reply)) return null;
  const frames: unknown = Object.values(reply as object)[1] ?? [];
  return Array.isArray(frames) ? frames : null;
}
