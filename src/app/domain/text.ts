const DIGITS = '٠١٢٣٤٥٦٧٨٩';
/** Stands between the two languages of a name. */
export const BETWEEN_NAMES = '@,@';

/** A text, even if the server has sent it as a number. An empty text for all other values. */
export function textOf(value: unknown): string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' || typeof value === 'boolean' ? String(value) : '';
}

/** The text without blanks: users type long numbers in groups. */
export const withoutBlanks = (text: unknown) => textOf(text).replace(/\s/g, '');

/** The parts of a text such as "7, 3,". */
export const listOf = (text: unknown): string[] =>
  textOf(text)
    .split(',')
    .map(part => part.trim())
    .filter(Boolean);

/** Joins addresses or numbers with "," in place of the server's "#". */
export const commaList = (text: unknown) => textOf(text).replaceAll('#', ',');

/** The value as text, with Arabic digits if `arabic` is true. */
export function arabicDigits(value: string | number | null | undefined, arabic: boolean): string {
  const text = String(value ?? '');
  return arabic ? text.replace(/\d/g, digit => DIGITS[+digit]) : text;
}

/** The same text with Latin digits: users may have an Arabic keyboard. */
export const latinDigits = (text: string) => text.replace(/[٠-٩۰-۹]/g, digit => String(digit.charCodeAt(0) % 16));

/** The digits of a typed text, in Latin script. */
export const digitsOf = (text: string) => latinDigits(text).replace(/\D/g, '');

/** A phone number as accounts have it: only its digits, and without the country's code, such as "+91". */
export function accountNumber(typed: string, countryCode: string) {
  const number = latinDigits(typed).replace(/[^\d+]/g, '');
  return digitsOf(number.startsWith(countryCode) ? number.slice(countryCode.length) : number);
}

/**
 * Digits in groups, such as "1,250", "1.250.000,5" and "1,48,204" in India. In "1.250" the dot is a decimal sign, and in
 * "0,250" the comma is.
 */
const GROUPED =
  /^(?!\d+\.\d+$)(?<whole>[1-9]\d{0,2}(?<sign>[,.٬'’\s])(?:\d{2,3}\k<sign>)*\d{3})(?:(?!\k<sign>)[.,](?<part>\d+))?$/;
const PLAIN = /^(?=.)(?<whole>\d*)(?:[.,](?<part>\d+))?$/;

/**
 * The number in a typed text, in Latin digits. There may be words before and behind it, such as "SAR 1,250". A text that
 * is no single number, such as "7-8", comes back as it is.
 */
export function figureOf(text: string): string {
  const typed = text.trim();
  const figures = latinDigits(typed)
    .replace(/\p{Cf}/gu, '') // in Arabic texts, an invisible mark stands before a minus sign
    .replace(/[−–]/g, '-')
    .replaceAll('٫', '.')
    .replaceAll('،', ',')
    .replace(/^[^\d-]*\s|^[^\d.,-]+(?=\d)/, '')
    .replace(/[^\d-]*$/, '');
  const digits = figures.replace(/^-\s*/, '');
  const number = (GROUPED.exec(digits) ?? PLAIN.exec(digits))?.groups;
  if (!number) return typed;
  const { whole, part } = number;
  return (figures.startsWith('-') ? '-' : '') + whole.replace(/\D/g, '') + (part ? `.${part}` : '');
}

/** Letters that many people type in place of another one. */
const ALIKE: Readonly<Record<string, string>> = { أ: 'ا', إ: 'ا', آ: 'ا', ى: 'ي', ة: 'ه' };

/**
 * A name for comparisons: in small letters, without blanks and invisible signs, with Latin digits, without the Arabic
 * signs for short vowels and the one that only stretches a word, and with one letter for those that people don't tell
 * apart.
 */
export const bareName = (text: string) =>
  latinDigits(text.replace(/[\s\p{Cf}\u064b-\u0652ـأإآىة]/gu, sign => ALIKE[sign] ?? '')).toLowerCase();

/**
 * A number or a time in Arabic. "AM" and "PM" are only translated as words of their own: "AMMAN ROAD" stays as it is.
 */
export const numberToArabic = (value: string | number | null | undefined, translate: (half: string) => string) =>
  arabicDigits(value, true)
    .replace(/\bAM\b/, translate)
    .replace(/\bPM\b/, translate);

/**
 * The two languages of a name. `indexOf` and `slice` instead of `split`, which would freeze the page for a large fleet.
 */
function formsOf(name: unknown): [english: string, arabic: string] {
  const text = textOf(name);
  const end = text.indexOf(BETWEEN_NAMES);
  if (end < 0) return [text, ''];
  const start = end + BETWEEN_NAMES.length;
  const next = text.indexOf(BETWEEN_NAMES, start);
  return [text.slice(0, end), text.slice(start, next < 0 ? undefined : next)];
}

/** The part of "English@,@Arabic" for this direction. A name in one language is used for both. */
export function splitNameArabic(name: string | null | undefined, direction: 'ltr' | 'rtl'): string {
  const [english, arabic] = formsOf(name);
  return (direction === 'rtl' && arabic.trim()) || english;
}

/** Both languages of a name, for places such as exports: "English (Arabic)". */
export function fullName(name: string | null | undefined): string {
  const [english, arabic] = formsOf(name);
  return arabic.trim() ? `${english} (${arabic})` : english;
}

/** The media type for a file's name. Undefined for types that the app does not use. */
export function getMimetype(name: string) {
  if (name.includes('pdf')) return 'application/pdf';
  return name.includes('png') ? 'image/png' : undefined;
}
