import { bareName, BETWEEN_NAMES } from '../../domain/text';
import type { Cell } from './columns';
import { compare } from './order';

/** How a cell is compared with a text, with the text keys of these ways. */
export const TEXT_WAYS = {
  startsWith: 'Starts with',
  contains: 'Contains',
  notContains: 'Does not contain',
  endsWith: 'Ends with',
  equals: 'Equals',
  notEquals: 'Is not equal to',
};
/** How it is compared with a number or a time. */
export const FIGURE_WAYS = {
  equals: 'Equals',
  notEquals: 'Is not equal to',
  lt: 'Less than',
  lte: 'At most',
  gt: 'More than',
  gte: 'At least',
};
export const FILTER_WAYS = { ...TEXT_WAYS, ...FIGURE_WAYS };
export type Way = keyof typeof FILTER_WAYS;

/** A column's filter. */
export interface Filter {
  way: Way;
  /** What the user has typed, in Latin digits. */
  value: string | number;
}

/** Letters with a stroke, and double letters. For `normalize`, all others are a letter and its accent. */
const LETTERS: Readonly<Record<string, string>> = { æ: 'ae', œ: 'oe', ø: 'o', ł: 'l', đ: 'd', ı: 'i' };

/**
 * A text as it is compared: as in every search, and without accents.
 */
function plain(text: string): string {
  const small = bareName(text);
  if (!/[\u00df-\u036f]/.test(small)) return small;
  const bare = small.normalize('NFD').replace(/[\u0300-\u036f]/g, '');
  return bare.normalize('NFC').replace(/[æœøłđı]/g, letter => LETTERS[letter]);
}

const fitsText: Readonly<Record<keyof typeof TEXT_WAYS, (name: string, typed: string) => boolean>> = {
  startsWith: (name, typed) => name.startsWith(typed),
  contains: (name, typed) => name.includes(typed),
  notContains: (name, typed) => !name.includes(typed),
  endsWith: (name, typed) => name.endsWith(typed),
  equals: (name, typed) => name === typed,
  notEquals: (name, typed) => name !== typed,
};
/** By what the cell is larger than the limit, or less if it is negative. */
const fitsSize = {
  lt: (more: number) => more < 0,
  lte: (more: number) => more <= 0,
  gt: (more: number) => more > 0,
  gte: (more: number) => more >= 0,
};

/**
 * Tells whether a cell fits a filter. A name is found by each of its two languages. Times are compared by size: as texts,
 * "9:40" would be more than "10:05". An empty cell is neither more nor less than anything.
 */
export function fits({ way, value }: Filter): (cell: Cell) => boolean {
  if (way === 'lt' || way === 'lte' || way === 'gt' || way === 'gte') {
    const isSize = fitsSize[way];
    if (typeof value === 'string') return cell => cell !== null && isSize(compare(String(cell), value));
    return cell => typeof cell === 'number' && isSize(cell - value);
  }
  const isText = fitsText[way];
  const typed = plain(String(value));
  const isNot = way === 'notContains' || way === 'notEquals';
  return cell => {
    const names = plain(String(cell ?? '')).split(BETWEEN_NAMES);
    return isNot ? names.every(name => isText(name, typed)) : names.some(name => isText(name, typed));
  };
}
