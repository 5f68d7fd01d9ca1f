import {
  dayAfter,
  dayBeforeNextYear,
  localClock,
  localDay,
  monthOf,
  readTime,
  sameDayNextYear,
  secondstoHHMMSSCal,
  timeConverter,
  utcDay,
} from './time';

test.each([
  ['0:00:00:00', '--', 0],
  ['1:02:00:05', '1d 02h 05s ', 26],
  ['0:00:45:00', '45m ', 0.75],
  ['1:02:30:59', '1d 02h 30m 59s ', 26.5],
])('the duration %s reads %j and takes %d hours', (duration, text, hours) => {
  expect(timeConverter(duration, 'display')).toBe(text);
  expect(timeConverter(duration, 'minutes')).toBe(hours);
});

test.each([
  [90_061_000, '25:01:01'],
  [900, '00:00:00'],
])('%d ms are %s', (between, text) => {
  expect(secondstoHHMMSSCal(new Date(between), new Date(0))).toBe(text);
});

test('a day has two digits for month and day', () => {
  expect(localDay(new Date(2026, 0, 5, 0, 30))).toBe('2026-01-05');
  expect(utcDay(new Date('2026-01-05T01:30:00+03:00'))).toBe('2026-01-04');
});

test.each([
  ['2026-10-20 16:01:18', '2026-10-20 16:01:18'],
  ['2026-10-20 04:01:18 PM', '2026-10-20 16:01:18'],
  ['2026-3-5 12:07:03 am', '2026-03-05 00:07:03'],
  ['2026-03-05 12:07:03 PM', '2026-03-05 12:07:03'],
  ['2026-03-05T08:00', '2026-03-05 08:00:00'],
  ['5 Mar 2026 08:00:00', '2026-03-05 08:00:00'],
  ['soon', null],
  ['', null],
  [undefined, null],
])('%j is the moment %j', (text, moment) => {
  const time = readTime(text);
  expect(time && `${localDay(time)} ${localClock(time)}`).toBe(moment);
});

it.each([
  ['2026-03-05', '2027-03-05'],
  ['2028-02-29', '2029-02-28'],
  ['2027-12-31', '2028-12-31'],
])('a year after %s it is %s', (day, next) => expect(sameDayNextYear(new Date(`${day}T23:30`))).toBe(next));

it.each([
  ['2024-03-15', '2025-03-14'],
  ['2024-10-10', '2025-10-09'],
  ['2024-03-01', '2025-02-28'],
  ['2027-03-01', '2028-02-29'],
  ['2024-02-29', '2025-02-28'],
  ['2024-01-01', '2024-12-31'],
])('a year from %s ends with %s', (day, last) => expect(dayBeforeNextYear(new Date(`${day}T23:30`))).toBe(last));

test.each([
  ['2026-01-31', '2026-03-02', '2026-01-01', '2026-01-31'],
  ['2028-02-10', '2028-03-11', '2028-02-01', '2028-02-29'],
])('30 days after %s it is %s; its month begins on %s and ends on %s', (text, later, from, to) => {
  const day = new Date(`${text}T23:30`);
  expect(dayAfter(day, 30)).toBe(later);
  expect(monthOf(day)).toEqual({ from, to });
});
