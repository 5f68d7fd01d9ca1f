import { arabicDigits, latinDigits } from './text';
import { localClock } from './time';

const MONTHS = {
  en: [
    'January',
    'February',
    'March',
    'April',
    'May',
    'June',
    'July',
    'August',
    'September',
    'October',
    'November',
    'December',
  ],
  ar: ['يناير', 'فبراير', 'مارس', 'أبريل', 'مايو', 'يونيو', 'يوليو', 'أغسطس', 'سبتمبر', 'أكتوبر', 'نوفمبر', 'ديسمبر'],
} as const;

/** A date as a date field shows it: "20 Oct 2026", or with its time "20 Oct 2026 16:01". */
export function shownDate(date: Date, lang: 'en' | 'ar', withTime = false): string {
  const name = MONTHS[lang][date.getMonth()];
  const month = lang === 'en' ? name.slice(0, 3) : name;
  const clock = withTime ? ` ${localClock(date).slice(0, 5)}` : '';
  return arabicDigits(`${date.getDate()} ${month} ${date.getFullYear()}${clock}`, lang === 'ar');
}

/**
 * Signs that can't be seen and turn the direction of a text, which come along with a copied Arabic date, and the signs
 * for short vowels.
 */
const UNREAD = /[\u064b-\u0652\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

const YEAR_FIRST = /^([1-9]\d{3})[-/.](\d\d?)[-/.](\d\d?)$/;
const DAY_FIRST = /^(\d\d?)[-/.\s]+(\d\d?|\p{L}{3,}\.?)[-/.,،\s]+([1-9]\d{3})$/u;
const TIME = /[T,،\s]+([01]?\d|2[0-3]):([0-5]\d)(?::([0-5]\d))?(?:\s*(AM|PM|ص|م|صباحا|مساءا?))?$/i;

/** Many people leave out the signs on an Alef. */
const plain = (name: string) => name.toLowerCase().replace(/[أإآ]/g, 'ا').replace(/[ـ.]/g, '');

/** The number of a month that is written as a number, or as the beginning of its name. 0 if there is no such month. */
function monthNumber(written: string): number {
  if (/\d/.test(written)) return Number(written);
  const isIt = (name: string) => plain(name).startsWith(plain(written));
  return Math.max(MONTHS.en.findIndex(isIt), MONTHS.ar.findIndex(isIt)) + 1;
}

/**
 * Reads a date that was typed or pasted: "5/1/2027", "5 January 2027", "2026-10-20 04:01:18 PM", in either script. The
 * day comes before the month. Null if there is no such day.
 * @param before without a time in the text, the date gets the time of this one
 */
export function readTypedDate(typed: string, before?: Date | null): Date | null {
  const text = latinDigits(typed).replace(UNREAD, '').trim();
  const time = TIME.exec(text);
  const day = time ? text.slice(0, time.index) : text;
  const fromYear = YEAR_FIRST.exec(day)?.slice(1);
  const [year, month, date] = fromYear ?? DAY_FIRST.exec(day)?.slice(1).reverse() ?? [];
  if (!year) return null;

  const at = new Date(Number(year), monthNumber(month) - 1, Number(date));
  if (at.getMonth() !== monthNumber(month) - 1 || at.getDate() !== Number(date)) return null; // such as 31 June
  if (time) {
    at.setHours(...clockOf(time), Number(time[3] ?? 0));
  } else if (before) at.setHours(before.getHours(), before.getMinutes(), before.getSeconds());
  return at;
}

/** Hours and minutes in the 24 hours of a day. */
function clockOf([, hour, minute, , half]: RegExpExecArray): [hours: number, minutes: number] {
  const isLate = /PM|م/i.test(half ?? '');
  return [half ? (Number(hour) % 12) + (isLate ? 12 : 0) : Number(hour), Number(minute)];
}

/** The time in a typed text such as "8:30 PM", "20.30" or "2030": "20:30". "8 PM" is "20:00". A text that is no time comes back as it is. */
export function readTypedTime(typed: string): string {
  const text = latinDigits(typed).replace(UNREAD, '').trim();
  const clock = text.replace(/^(\d\d?)\.?(\d\d)(?![\d:])/, '$1:$2').replace(/^\d\d?(?=\s*\p{L})/u, '$&:00');
  const time = TIME.exec(` ${clock}`);
  if (!time) return typed.trim();
  return clockOf(time)
    .map(part => String(part).padStart(2, '0'))
    .join(':');
}

/** Whether the text would be a date if its year had four digits, as in "5/1/27". */
export const isShortYear = (typed: string) =>
  !!readTypedDate(
    latinDigits(typed)
      .trim()
      .replace(/\b\d\d$/, '20$&'),
  );
