/** "07" */
export const twoDigits = (value: number) => String(value).padStart(2, '0');

/**
 * A duration: minutes as "hours:minutes", or seconds as "minutes:seconds". The first part may be longer than two
 * digits: "1847:25".
 */
export function clock(parts: number): string {
  const size = Math.floor(Math.abs(parts));
  return `${parts < 0 ? '-' : ''}${Math.floor(size / 60)}:${twoDigits(size % 60)}`;
}

/** The date in UTC, "2026-10-20", for dates that the server stores. For dates that users see, take `localDay`. */
export const utcDay = (time: Date) => time.toISOString().slice(0, 10);

/** The date in this device's time zone. */
export const localDay = (time: Date) =>
  `${time.getFullYear()}-${twoDigits(time.getMonth() + 1)}-${twoDigits(time.getDate())}`;

/** The day so many days later. A negative number gives an earlier day. */
export const dayAfter = (day: Date, days: number) =>
  localDay(new Date(day.getFullYear(), day.getMonth(), day.getDate() + days));

/** The first and the last day of a month. */
export const monthOf = (day: Date) => ({
  from: localDay(new Date(day.getFullYear(), day.getMonth(), 1)),
  to: localDay(new Date(day.getFullYear(), day.getMonth() + 1, 0)),
});

/** The same day a year later. For 29 February, the 28th. */
export function sameDayNextYear(day: Date): string {
  const next = new Date(day.getFullYear() + 1, day.getMonth(), day.getDate());
  if (next.getMonth() !== day.getMonth()) next.setDate(0);
  return localDay(next);
}

/** The last day of a year that begins on this day: for 2026-03-01 it is 2027-02-28. */
export const dayBeforeNextYear = (day: Date) =>
  localDay(new Date(day.getFullYear() + 1, day.getMonth(), day.getDate() - 1));

/** The time of day in this device's time zone: "04:01:18". */
export const localClock = (time: Date) =>
  [time.getHours(), time.getMinutes(), time.getSeconds()].map(twoDigits).join(':');

/** The time of day, "04:01"; if that was not today, with its date: "2026-10-20 04:01". */
export function localMoment(time: Date, now: Date): string {
  const clock = localClock(time).slice(0, 5);
  return localDay(time) === localDay(now) ? clock : `${localDay(time)} ${clock}`;
}

/** A time of day with seconds, as the server expects it. A browser's time field has none. */
export const withSeconds = (time: string) => (/^\d\d:\d\d$/.test(time) ? `${time}:00` : time);

/** Date and time, as the server writes them: "2026-10-20 04:01:18". */
export const localStamp = (time: Date) => `${localDay(time)} ${localClock(time)}`;

const WRITTEN = /^(\d{4})-(\d\d?)-(\d\d?)[ T](\d\d?):(\d\d?)(?::(\d\d?))?(?: ([AP])M)?$/i;

/**
 * Reads the server's times, "2026-10-20 16:01:18" and "2026-10-20 04:01:18 PM", in this device's time zone. Browsers
 * read these forms in different ways. Any other form is left to the browser.
 */
export function readTime(text: string | null | undefined): Date | null {
  const [, year, month, day, hour, minute, second = '0', half] = WRITTEN.exec(text?.trim() ?? '') ?? [];
  const hours = half ? (+hour % 12) + (half.toUpperCase() === 'P' ? 12 : 0) : +hour;
  const time = year ? new Date(+year, +month - 1, +day, hours, +minute, +second) : new Date(text || NaN);
  return Number.isNaN(+time) ? null : time;
}

/** Reads a duration of the server, "days:hours:minutes:seconds", as a text for users or as a number of hours. */
export function timeConverter(duration: string, form: 'display'): string;
export function timeConverter(duration: string, form: 'minutes'): number;
export function timeConverter(duration: string, form: 'display' | 'minutes'): string | number {
  const parts = duration.split(':');
  if (form === 'minutes') {
    const [days, hours, minutes] = parts.map(part => parseInt(part, 10) || 0);
    return days * 24 + hours + minutes / 60;
  }
  const units = parts.map((part, i) => (/^0?0$/.test(part) ? '' : `${part}${'dhms'[i]} `));
  return units.join('') || '--';
}

/** The time between two moments as hours, minutes and seconds. There may be more than 24 hours. */
export function secondstoHHMMSSCal(later: Date, earlier: Date): string {
  const seconds = Math.max(0, Math.trunc((+later - +earlier) / 1000));
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(part => twoDigits(Math.floor(part))).join(':');
}
