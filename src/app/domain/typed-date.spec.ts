import { localStamp } from './time';
import { isShortYear, readTypedDate, readTypedTime, shownDate } from './typed-date';

test.each([
  ['5/1/2027', '2027-01-05 09:30:00'],
  ['05-01-2027', '2027-01-05 09:30:00'],
  ['5.1.2027', '2027-01-05 09:30:00'],
  ['5 January 2027', '2027-01-05 09:30:00'],
  ['9 Sept. 2026', '2026-09-09 09:30:00'],
  ['٥/١/٢٠٢٧', '2027-01-05 09:30:00'],
  ['٥ يناير، ٢٠٢٧', '2027-01-05 09:30:00'],
  ['20 اكتوبر 2026 16:01', '2026-10-20 16:01:00'],
  ['2026-10-20 04:01:18 PM', '2026-10-20 16:01:18'],
  ['\u200f٢٠٢٦-١٠-٢٠ ١٢:٠١:١٨ ص', '2026-10-20 00:01:18'],
  ['2026-10-20T16:01', '2026-10-20 16:01:00'],
  ['31 June 2026', null],
  ['2026-02-29', null],
  ['10/20/2026', null],
  ['5/1/27', null],
  ['5 Foo 2027', null],
  ['20 Oct 2026 25:00', null],
  ['2026-10', null],
])('reads %j as %s', (typed, moment) => {
  const date = readTypedDate(typed, new Date(2026, 5, 1, 9, 30));
  expect(date && localStamp(date)).toBe(moment);
});

test.each([
  ['22:00', '22:00'],
  ['٨:٣٠', '08:30'],
  ['8:30 pm', '20:30'],
  ['١٢:٠٥ ص', '00:05'],
  ['٨:٣٠ مساءً', '20:30'],
  ['٨:٣٠ صباحاً', '08:30'],
  ['٨ م', '20:00'],
  ['8 May', '8 May'],
  ['0830', '08:30'],
  ['8.30', '08:30'],
  ['24:10', '24:10'],
  ['123:45', '123:45'],
  ['22:', '22:'],
])('reads the time %j as %j', (typed, time) => expect(readTypedTime(typed)).toBe(time));

test.each([
  ['1/1/26', true],
  ['٥ يناير ٢٧', true],
  ['31/6/26', false],
  ['20 Oct', false],
])('%j only lacks the century: %s', (typed, short) => expect(isShortYear(typed)).toBe(short));

test.each(['en', 'ar'] as const)('reads each date as a field shows it: %s', lang => {
  for (let month = 0; month < 12; month++) {
    const date = new Date(2026, month, 28, 16, 1);
    expect(readTypedDate(shownDate(date, lang, true))).toEqual(date);
  }
  expect(shownDate(new Date(2026, 9, 5, 4, 1), lang, true)).toBe(
    { en: '5 Oct 2026 04:01', ar: '٥ أكتوبر ٢٠٢٦ ٠٤:٠١' }[lang],
  );
});
