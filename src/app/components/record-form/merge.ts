import type { FieldOf } from '../field/entry';

/** What a field holds when nothing is entered: blanks count as nothing, a 0 or a "no" does not. */
export const isEmpty = (value: unknown) =>
  value === undefined || value === null || (Array.isArray(value) ? !value.length : !String(value).trim());

/** Whether two values of a field mean the same. All empty ones do. */
export const isEqual = (one: unknown, other: unknown) =>
  JSON.stringify(isEmpty(one) ? '' : one) === JSON.stringify(isEmpty(other) ? '' : other);

/**
 * The value to save: what the user has `entered` if that is a change, otherwise what is stored `now`. It is one if it
 * differs from any value that the user has seen as stored or has sent, `known`. The entries of a set are merged one by
 * one, and so are lists of one length, such as the names of inputs, unless the field takes its list as a whole.
 */
export function merged(
  entered: unknown,
  known: readonly unknown[],
  now: unknown,
  { kind, whole }: Pick<FieldOf<object>, 'kind' | 'whole'> = {},
): unknown {
  const mine = (value: unknown, knownOnes: readonly unknown[], stored: unknown) =>
    knownOnes.every(one => isEqual(one, value)) ? stored : value;
  if (kind === 'choices') {
    const has = (set: unknown, entry: unknown) => Array.isArray(set) && set.includes(entry);
    const all = new Set([entered, now].flatMap(set => (Array.isArray(set) ? set : [])));
    const isLeft = (entry: unknown) =>
      mine(
        has(entered, entry),
        known.map(set => has(set, entry)),
        has(now, entry),
      );
    return [...all].filter(isLeft);
  }
  const lists = [entered, now, ...known];
  if (whole || !lists.every(Array.isArray) || new Set(lists.map(({ length }) => length)).size > 1)
    return mine(entered, known, now);
  const [places, stored, ...others] = lists as unknown[][];
  return places.map((value, i) =>
    mine(
      value,
      others.map(list => list[i]),
      stored[i],
    ),
  );
}

/** The same for all values of a record. */
export const mergedRecord = <T extends object>(entered: T, known: readonly T[], now: T): T =>
  Object.fromEntries(
    (Object.keys(now) as (keyof T)[]).map(key => [
      key,
      merged(
        entered[key],
        known.map(one => one[key]),
        now[key],
      ),
    ]),
  ) as T;
