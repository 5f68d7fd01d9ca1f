import type { VehicleAlert } from '../interfaces/alerts';
import { bareName } from './text';

type List<T> = readonly T[] | null | undefined;
type Term = string | null | undefined;

export const bare = (value: unknown) => bareName(String(value ?? ''));
/** The same, but with its blanks. */
const small = (value: unknown) =>
  String(value ?? '')
    .split(' ')
    .map(bareName)
    .join(' ');

/** The entries whose first non-empty field contains the text. `fields` gives the order. */
export function searchFirst<T extends object | null>(
  list: List<T>,
  term: Term,
  fields: readonly string[],
): readonly T[] {
  if (!list || !term) return list ?? [];
  const text = small(term);
  return list.filter(entry => {
    const value = fields.map(name => (entry as Record<string, unknown> | null)?.[name]).find(Boolean);
    return !!value && small(value).includes(text);
  });
}

/**
 * The entries whose field contains the text, without regard to blanks and capital letters. With several fields, the
 * first that exists counts.
 */
export function searchBare<T extends object>(list: List<T>, term: Term, ...fields: string[]): readonly T[] {
  if (!list || !term) return list ?? [];
  const text = bareName(term);
  return list.filter(entry => {
    const record = entry as Record<string, unknown>;
    const field = fields.find(name => record[name] != null);
    return field !== undefined && bareName(String(record[field])).includes(text);
  });
}

/** What a search has found, below the ticked entries that it would hide. */
export function withTicked<T>(found: readonly T[], ticked: readonly T[]): readonly T[] {
  const hidden = new Set(ticked);
  for (const entry of found) hidden.delete(entry);
  return hidden.size ? [...hidden, ...found] : found;
}

/** With a shorter text, all entries are found. */
const LEAST = 4;
const SWITCH = /^(?:(?:engine)?status|engine)?(on|off?)$/;

/**
 * The alerts whose plate or type contains the text, or those about the engine's state for "engine on" and the like. The
 * newest comes first.
 */
export function searchAlertRows<T extends Partial<VehicleAlert>>(list: List<T>, term: Term): T[] {
  const text = term && term.length >= LEAST ? bare(term) : null;
  const state = text && SWITCH.exec(text)?.[1].slice(0, 2);
  const found = (list ?? []).filter(({ plateNo, alertTypes, additionalInfo }) => {
    if (text === null) return true;
    if (!plateNo) return false;
    if (state) return small(additionalInfo).includes(state === 'on' ? 'on' : 'off');
    return bare(plateNo).includes(text) || bare(alertTypes).includes(text);
  });
  const time = ({ timeStamp }: T) => Date.parse((timeStamp ?? '').replace(' ', 'T')) || 0;
  return found.sort((a, b) => time(b) - time(a));
}
