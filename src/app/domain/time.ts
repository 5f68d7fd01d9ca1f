const two = (value: number) => String(value).padStart(2, '0');

/** The day in UTC, as alert requests name it: "2026-10-20". */
export const utcDay = (time: Date) => time.toISOString().slice(0, 10);

/** The day on the clock of this device. */
export const localDay = (time: Date) => `${time.getFullYear()}-${two(time.getMonth() + 1)}-${two(time.getDate())}`;

/** Reads a duration of the server, "days:hours:minutes:seconds": as text for people, or as a number of hours. */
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

/** The time between two moments as hours, minutes and seconds; the hours go on beyond a day. */
export function secondstoHHMMSSCal(later: Date, earlier: Date): string {
  const seconds = Math.max(0, Math.trunc((+later - +earlier) / 1000));
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(part => two(Math.floor(part))).join(':');
}
