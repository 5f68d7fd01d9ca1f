/*
 * Checks the calendar's cells, the steps between months and the order of the attendance lists, and
 * also the half days of the student overview. All dates are fixed, so the results do not depend on
 * the day of the run.
 */
import { halfDay } from '../student-overview/half-day';
import { attendanceOn, createCalendar, monthAfter } from './month-grid';

// 1 April 2021 was a Thursday, which getDay() counts as 4, hence four blanks. August 2021 began on
// a Sunday and needs none.
test.each([
  ['2021-04', 4, 30],
  ['2021-08', 0, 31],
  ['2024-02', 4, 29],
])('%s begins after %i blanks and has %i days', (month, blanks, days) => {
  const cells = createCalendar(new Date(`${month}-15T12:00:00`));
  expect(cells.slice(0, blanks + 1)).toEqual([...Array(blanks).fill(null), `${month}-01`]);
  expect(cells).toHaveLength(blanks + days);
  expect(cells.at(-1)).toBe(`${month}-${days}`);
});

// Adding a month to 31 January while keeping the day would overflow into March.
test('from a month’s last day one steps to the next month', () => {
  expect(monthAfter(new Date(2026, 0, 31), 1).getMonth()).toBe(1);
});

test('a day that is in several lists counts as absent', () => {
  const lists = {
    absent: ['2026-10-01'],
    present: ['2026-10-01', '2026-10-02'],
    holiday: ['2026-10-02', '2026-10-03'],
  };
  const days = ['2026-10-01', '2026-10-02', '2026-10-03', '2026-10-04', null];
  expect(days.map(day => attendanceOn(day, lists))).toEqual(['absent', 'present', 'holiday', undefined, undefined]);
  expect(attendanceOn('2026-10-02', { present: ['2026-10-02'] })).toBe('present');
});

// Noon already belongs to the second half.
test.each([
  [new Date(2024, 2, 7, 3, 0), '2024-03-07 12:00:00 AM', '2024-03-07 11:59:59 AM'],
  [new Date(2024, 2, 7, 11, 59), '2024-03-07 12:00:00 AM', '2024-03-07 11:59:59 AM'],
  [new Date(2024, 2, 7, 12, 0), '2024-03-07 12:00:00 PM', '2024-03-07 11:59:59 PM'],
])('the half day of %s is the one on this device’s clock', (now, fromDate, toDate) =>
  expect(halfDay(now)).toEqual({ fromDate, toDate }),
);
