import { monthOf } from '../../domain/time';
import type { MonthAttendance } from '../../interfaces/parent';

/** "2026-10" */
export const periodOf = (month: Date) => monthOf(month).from.slice(0, 7);
export const monthAfter = (month: Date, steps: number) => new Date(month.getFullYear(), month.getMonth() + steps, 1);

/** The days of a month in rows of seven, "2026-10-20" each; the first row begins with the blanks before the first day. */
export function createCalendar(month: Date): readonly (string | null)[] {
  const first = monthAfter(month, 0);
  const count = new Date(month.getFullYear(), month.getMonth() + 1, 0).getDate();
  const days = Array.from({ length: count }, (_, i) => `${periodOf(month)}-${String(i + 1).padStart(2, '0')}`);
  return [...Array<null>(first.getDay()).fill(null), ...days];
}

/** In the order in which they count for a day that stands in several lists. */
export const STATES = ['absent', 'present', 'holiday'] as const;
type DayState = (typeof STATES)[number];

export const stateOf = (day: string | null, lists: Partial<MonthAttendance> | null): DayState | undefined =>
  STATES.find(state => day && Array.isArray(lists?.[state]) && lists[state].includes(day));
