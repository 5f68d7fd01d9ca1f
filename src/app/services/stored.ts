import { signal, type Signal, type WritableSignal } from '@angular/core';
import type { NearbyPlaceCache } from '../interfaces/nearby';
import { type Keeping, type Kept, STORED_VALUES } from './stored-values';

/** A value that screens share; the browser only keeps a copy of it. */
type Stored<T> = Signal<T> & Pick<WritableSignal<T>, 'set' | 'update'>;
type Key = keyof typeof STORED_VALUES;

/** They name whose copies local storage holds: those of the last login in any tab of this browser. */
const OWNER: readonly Key[] = ['corpId', 'userName'];

const cells = new Map<string, { cell: unknown; forget: () => void }>();

/** One of the values in the table. */
export const stored = <K extends Key>(key: K) =>
  cellOf<unknown>(key, STORED_VALUES[key]) as Stored<(typeof STORED_VALUES)[K]['start']>;

/** The places that were found around a vehicle. They are kept under its id. */
export const storedPlaces = (vin: string) => cellOf<NearbyPlaceCache | null>(vin, { start: null });

/**
 * One signal for each key. A text is kept as it is, anything else as JSON.
 * What is missing, damaged or was stored from a missing value reads as `start`.
 */
function cellOf<T>(key: string, { start, place = 'localStorage', lasting, copy }: Kept<T>): Stored<T> {
  if (!cells.has(key)) {
    const ours = () => lasting || place === 'sessionStorage' || OWNER.includes(key as Key) || isOurs();
    const value = signal(ours() ? read(place, key, start) : start);
    const set = (next: T) => {
      value.set(next ?? start);
      if (ours()) write(place, key, next && copy ? copy(next) : next);
    };
    const cell = Object.assign(value.asReadonly(), { set, update: (next: (value: T) => T) => set(next(value())) });
    const forget = () => {
      if (!lasting) value.set(start);
    };
    cells.set(key, { cell, forget });
  }
  return cells.get(key)!.cell as Stored<T>;
}

/**
 * Empties both storages and all values but the `lasting` ones. If somebody else has signed in in another tab since,
 * local storage is theirs and stays, unless `theirs` is true. Returns whether local storage was emptied.
 */
export function forgetStored({ theirs = false } = {}): boolean {
  const all = theirs || isOurs();
  if (all) empty('localStorage');
  empty('sessionStorage');
  for (const { forget } of cells.values()) forget();
  return all;
}

const isOurs = () => OWNER.every(key => (attempt(() => localStorage.getItem(key)) ?? '') === stored(key)());

/** Removes every key that is not a `lasting` value, also those that other code has written. */
function empty(place: 'localStorage' | 'sessionStorage') {
  const values: Record<string, Keeping | undefined> = STORED_VALUES;
  const lasts = (key: string) => Object.hasOwn(STORED_VALUES, key) && values[key]!.lasting;
  attempt(() =>
    Object.keys(window[place])
      .filter(key => !lasts(key))
      .forEach(key => window[place].removeItem(key)),
  );
}

/** Browsers throw if storage is blocked or full. */
function attempt<R>(access: () => R): R | undefined {
  try {
    return access();
  } catch {
    return undefined;
  }
}

function read<T>(place: 'localStorage' | 'sessionStorage', key: string, start: T): T {
  const text = attempt(() => window[place].getItem(key));
  if (!text || text === 'undefined' || text === 'null') return start;
  return typeof start === 'string' ? (text as T) : (attempt(() => JSON.parse(text)) ?? start);
}

function write(place: 'localStorage' | 'sessionStorage', key: string, value: unknown) {
  attempt(() => window[place].removeItem(key)); // an outdated copy is worse than none
  if (value === undefined || value === null || value === '') return;
  attempt(() => window[place].setItem(key, typeof value === 'string' ? value : JSON.stringify(value)));
}
