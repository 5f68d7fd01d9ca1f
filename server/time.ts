import { fromWallClock, wallClock } from './world';

export const HOUR_MS = 3_600_000;
export const DAY_MS = 24 * HOUR_MS;
const pad = (value: string | number) => String(value).padStart(2, '0');

/** The dates from one to the other, both included. */
export function datesBetween(from: string, to: string): string[] {
  const dates: string[] = [];
  for (let at = Date.parse(from); at <= Date.parse(to); at += DAY_MS)
    dates.push(new Date(at).toISOString().slice(0, 10));
  return dates;
}

/**
 * Reads the ways in which the client writes a moment: "2026-10-20 09:07:03", "2026-10-20T09:07:03", "2026-3-5 9:7:3",
 * "5/3/2026 9:7:3" (the day first), a 12-hour clock, or a bare date.
 */
export function readMoment(text = ''): Date | undefined {
  const parts = /^\s*(\d+)([-/])(\d+)[-/](\d+)(?:[T ]+(\d+):(\d+)(?::(\d+))?\s*(am|pm)?)?/i.exec(text);
  if (!parts) return undefined;
  const [, first, mark, month, last, hour = '0', minute = '0', second = '0', half] = parts;
  const [year, day] = mark === '/' ? [last, first] : [first, last];
  const hours = half ? (+hour % 12) + (half.toLowerCase() === 'pm' ? 12 : 0) : hour;
  const moment = fromWallClock(`${year}-${pad(month)}-${pad(day)} ${pad(hours)}:${pad(minute)}:${pad(second)}`);
  return Number.isNaN(+moment) ? undefined : moment;
}

/** Reads the end of a period. A date without a time means the end of that day. */
function readEnd(text = ''): Date | undefined {
  const moment = readMoment(text);
  return moment && !/:/.test(text) ? new Date(+moment + DAY_MS - 1000) : moment;
}

export interface Period {
  from: Date;
  to: Date;
}

const LONGEST_MS = 366 * DAY_MS;

/**
 * Reads a period. Its end is now at the latest. Of a very long one only the last year counts, because each day has to
 * be calculated.
 */
export function readPeriod(fromText = '', toText = '', now: Date): Period | undefined {
  const from = readMoment(fromText);
  const end = readEnd(toText);
  if (!from || !end) return undefined;
  const to = new Date(Math.min(+end, +now));
  return { from: new Date(Math.max(+from, +to - LONGEST_MS)), to };
}

/** 2790 seconds as "00:46:30". */
export const clockText = (seconds: number) =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(part => pad(Math.floor(part))).join(':');

export const dateOf = (at: Date) => wallClock(at).slice(0, 10);

/** The date so many days later, or earlier. */
export const dateAfter = (days: number, now: Date) => dateOf(new Date(+now + days * DAY_MS));
