import { monthOf } from '../../domain/time';
import type { MonthAttendance } from '../../interfaces/parent';

/** "2026-10" */
export const monthText = (month: Date) => monthOf(month).from.slice(0, 7);
export const monthAfter = (month: Date, steps: number) => new Date(month.getFullYear(), month.getMonth() + steps, 1);

/**
 * The days of a month in rows of seven, such as "2026-10-20". The first row begins with a null for each weekday before
 * the first day.
 */
export function createCalendar(month: Date): readonly (string | null)[] {
  const first = monthAfter(month, 0);
  const count = new Date(month.getFullYear(), month.getMonth() + 1, 0).getDate();
  const days = Array.from({ length: count }, (_, i) => `${monthText(month)}-${String(i + 1).padStart(2, '0')}`);
  return [...Array<null>(first.getDay()).fill(null), ...days];
}

/** If a day is in several lists, the first one in this order counts. */
export const ATTENDANCE_STATES = ['absent', 'present', 'holiday'] as const;
type DayState = (typeof ATTENDANCE_STATES)[number];

export const attendanceOn = (day: string | null, lists: Partial<MonthAttendance> | null): DayState | undefined =>
  ATTENDANCE_STATES.find(state => day && Array.isArray(lists?.[state]) && lists[state].includes(day));
