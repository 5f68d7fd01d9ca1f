const DIGITS = '٠١٢٣٤٥٦٧٨٩';
/** Parts the two languages of a name. */
export const BETWEEN_NAMES = '@,@';

/** A text that the server may have sent as a number; nothing where it sent something else. */
export const textOf = (value: unknown): string =>
  typeof value === 'string' ? value : typeof value === 'number' || typeof value === 'boolean' ? String(value) : '';

/** People write long numbers in groups. */
export const withoutBlanks = (text: unknown) => textOf(text).replace(/\s/g, '');

/** The parts of "7, 3,". */
export const listOf = (text: unknown): string[] =>
  textOf(text)
    .split(',')
    .map(part => part.trim())
    .filter(Boolean);

/** Addresses or numbers that the server joins by "#", as one writes them. */
export const commaList = (text: unknown) => textOf(text).replaceAll('#', ',');

/** The value as text, with Arabic-Indic digits where asked for. */
export function arabicDigits(value: string | number | null | undefined, arabic: boolean): string {
  const text = String(value ?? '');
  return arabic ? text.replace(/\d/g, digit => DIGITS[+digit]) : text;
}

/** The same text with Latin digits, whichever keyboard they were typed on. */
export const latinDigits = (text: string) => text.replace(/[٠-٩۰-۹]/g, digit => String(digit.charCodeAt(0) % 16));

/** Only the digits of what was typed, in Latin. */
export const digitsOf = (text: string) => latinDigits(text).replace(/\D/g, '');

/** What of a typed text is a number, in Latin digits. On many keyboards its point is a comma. */
export function figureOf(text: string) {
  const figures = latinDigits(text).replace('٫', '.');
  const hasThousands = figures.includes('.') || /^\D*\d{1,3}(,\d{3})+\D*$/.test(figures);
  return (hasThousands ? figures : figures.replace(',', '.')).replace(/(?!^-)[^\d.]/g, '');
}

/** A name as people type it: without blanks, in small letters, its digits Latin, its Arabic letters not stretched. */
export const bareName = (text: string) => latinDigits(text.replace(/[\sـ]/g, '')).toLowerCase();

/** A number or a time in Arabic. "AM" is a word only where it stands alone: "AMMAN ROAD" keeps its name. */
export const numberToArabic = (value: string | number | null | undefined, translate: (half: string) => string) =>
  arabicDigits(value, true)
    .replace(/\bAM\b/, translate)
    .replace(/\bPM\b/, translate);

/** English and Arabic of a name. It is cut, because to split those of a large fleet would hold up the page. */
function formsOf(name: unknown): [english: string, arabic: string] {
  const text = textOf(name);
  const end = text.indexOf(BETWEEN_NAMES);
  if (end < 0) return [text, ''];
  const start = end + BETWEEN_NAMES.length;
  const next = text.indexOf(BETWEEN_NAMES, start);
  return [text.slice(0, end), text.slice(start, next < 0 ? undefined : next)];
}

/** The form of "English@,@Arabic" that fits the direction; a name in one language serves both. */
export function splitNameArabic(name: string | null | undefined, direction: 'ltr' | 'rtl'): string {
  const [english, arabic] = formsOf(name);
  return (direction === 'rtl' && arabic.trim()) || english;
}

/** Both forms of a name, for a place that knows no language: "English (Arabic)". */
export function fullName(name: string | null | undefined): string {
  const [english, arabic] = formsOf(name);
  return arabic.trim() ? `${english} (${arabic})` : english;
}

/** The media type that a file's name tells, where one of ours does. */
export const getMimetype = (name: string) =>
  name.includes('pdf') ? 'application/pdf' : name.includes('png') ? 'image/png' : undefined;
