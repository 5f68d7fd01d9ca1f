import { twoDigits } from '../time';

/** The day and the time of an entered moment. If only a day was entered, `bare` is the time. */
export function splitDate(text: string, bare = '00:00'): { day: string; time: string } {
  const [day = '', time = ''] = text.trim().split(/[T ]/);
  return { day, time: time.slice(0, 5) || (day && bare) };
}

export const dayOf = (text: string) => splitDate(text).day;
/** "2026-10-19 06:30:00" */
export const stamp = (text: string, bare?: string) => `${shortStamp(text, bare)}:00`;
/** "2026-10-19 06:30" */
export const shortStamp = (text: string, bare?: string) => {
  const { day, time } = splitDate(text, bare);
  return `${day} ${time}`;
};
export const startOf = (text: string) => `${dayOf(text)} 00:00:00`;
export const endOf = (text: string) => `${dayOf(text)} 23:59:59`;

/** The number of days between two dates. */
export const daysBetween = (from: string, to: string) =>
  (Date.parse(`${dayOf(to)}T00:00Z`) - Date.parse(`${dayOf(from)}T00:00Z`)) / 86_400_000;

/** Seconds in the form of the idle reports: whole minutes, then seconds. */
export function threshold(seconds: string): string {
  const all = Math.max(0, Math.round(Number(seconds)) || 0);
  return `00:${twoDigits(Math.floor(all / 60))}:${twoDigits(all % 60)}`;
}
