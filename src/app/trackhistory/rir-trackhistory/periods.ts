import { localClock, readTime } from '../../domain/time';

/** The periods to choose from. They are also text keys. */
export const TRACK_PERIODS = ['Today', 'Yesterday', '4hrs', '8hrs', '12hrs'] as const;
export type PeriodName = (typeof TRACK_PERIODS)[number];

export interface TrackPeriod {
  from: Date;
  to: Date;
}

const HOUR_MS = 3_600_000;

export function periodOf(name: PeriodName, now: Date): TrackPeriod {
  const midnight = (days = 0) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + days);
  if (name === 'Today') return { from: midnight(), to: now };
  if (name === 'Yesterday') return { from: midnight(-1), to: new Date(+midnight() - 1000) };
  return { from: new Date(+now - parseInt(name) * HOUR_MS), to: now };
}

/** Reads a text such as "start#end". An end that can't be read is null. */
function readRange(text: string) {
  const [from = null, to = null] = text.replaceAll('%20', ' ').split('#').map(readTime);
  return { from, to };
}

/** The period in a share link. */
export function linkedPeriod(text: string): TrackPeriod | null {
  const { from, to } = readRange(text);
  return from && to ? { from, to } : null;
}

/** A trip in the list. If the server leaves out an end of it, the end of the searched period counts. */
export type TripRangeRow = ReturnType<typeof readRange>;

export const tripRows = (reply: unknown): TripRangeRow[] =>
  (Array.isArray(reply) ? reply : []).filter(text => String(text).includes('#')).map(readRange);

/** "4:01:18 PM" */
export function twelveHours(time: Date): string {
  const hours = time.getHours();
  return `${hours % 12 || 12}${localClock(time).slice(2)} ${hours < 12 ? 'AM' : 'PM'}`;
}
