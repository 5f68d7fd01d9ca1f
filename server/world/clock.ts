export const DAY = 86_400;
const RIYADH = 3 * 3600;

/** Where a value is within a period that comes again and again: from 0 to `period`, also for a negative value. */
export const inCycle = (value: number, period: number) => ((value % period) + period) % period;

/** A moment in Riyadh's time: the day, counted from 1970, and its second. */
interface Moment {
  day: number;
  second: number;
}

export function momentOf(at: Date): Moment {
  const seconds = Math.floor(+at / 1000) + RIYADH;
  const day = Math.floor(seconds / DAY);
  return { day, second: seconds - day * DAY };
}

/** The moment of a second of a day. */
export const momentAt = (day: number, second: number) => new Date((day * DAY + second - RIYADH) * 1000);

const two = (n: number) => (n < 10 ? `0${n}` : String(n));

/** "10:42:07" */
export const clockOf = (second: number) =>
  `${two(Math.floor(second / 3600))}:${two(Math.floor(second / 60) % 60)}:${two(second % 60)}`;
/** The second of the day that "10:42:07" names. */
export const secondOf = (clock: string) => clock.split(':').reduce((sum, part) => sum * 60 + Number(part), 0);

const dates = new Map<number, string>();
/** "2026-10-20" */
export function dateOfDay(day: number): string {
  let text = dates.get(day);
  if (!text) {
    text = new Date(day * DAY * 1000).toISOString().slice(0, 10);
    dates.set(day, text);
  }
  return text;
}
export const dayOfDate = (date: string) => Math.floor(Date.parse(`${date.slice(0, 10)}T00:00:00Z`) / (DAY * 1000));

/** "2026-10-20 10:42:07", Riyadh's wall clock. */
export function wallClock(at: Date): string {
  const { day, second } = momentOf(at);
  return `${dateOfDay(day)} ${clockOf(second)}`;
}
/** The moment that such a text names. */
export const fromWallClock = (text: string) => new Date(`${text.replace(' ', 'T')}+03:00`);

/** The day from which odometers and hour meters count, forwards and backwards. */
export const FIRST_DAY = dayOfDate('2026-10-20');

/** Now, but never later than the first day. What is dated back from there keeps its date as days go by. */
export const untilFirstDay = (now: Date) => new Date(Math.min(+now, +momentAt(FIRST_DAY, 0)));
