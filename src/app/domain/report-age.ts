import type { LiveVehicleRecord } from '../interfaces/live';
import { twoDigits } from './time';

const MINUTE_MS = 60_000;

type Report = Pick<LiveVehicleRecord, 'timeStamp' | 'timeDifference' | 'reportedAt'>;

/** "07:56" in minutes. NaN for any other text. */
function minutesOf(age: string | undefined): number {
  const [hours, minutes] = (age ?? '').split(':').map(Number);
  return hours * 60 + minutes;
}

/**
 * When a vehicle has sent its report, on this device's clock, which may be in another time zone than the report's own.
 * The server tells the age of a report now and then. Otherwise the report came just now, unless the vehicle's record
 * before already had it. Undefined without a report.
 */
export function reportedAt(report: Report, before: Report | undefined, now: Date): number | undefined {
  if (!report.timeStamp) return undefined;
  const told = minutesOf(report.timeDifference);
  if (!Number.isNaN(told)) return +now - told * MINUTE_MS;
  return (before?.timeStamp === report.timeStamp ? before.reportedAt : undefined) ?? +now;
}

/** So many minutes ago the vehicle has last reported. NaN if nobody knows. */
export function minutesSince({ reportedAt, timeDifference }: Report, now: Date): number {
  if (reportedAt === undefined) return minutesOf(timeDifference);
  return Math.max(0, Math.floor((+now - reportedAt) / MINUTE_MS));
}

/** Hours and minutes since the vehicle's last report: "07:56". */
export function ageOf(report: Report, now: Date): string | undefined {
  if (report.reportedAt === undefined) return report.timeDifference;
  const minutes = minutesSince(report, now);
  return `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`;
}
