import { signal, type Signal, type WritableSignal } from '@angular/core';

/** A value that screens share; the browser only keeps a copy of it. */
export type Stored<T> = Signal<T> & Pick<WritableSignal<T>, 'set' | 'update'>;

interface Keeping {
  /** Session storage belongs to one browser tab. */
  place?: 'localStorage' | 'sessionStorage';
  /** Stays when a session ends. */
  lasting?: boolean;
}

/** They name whose copies local storage holds: those of the last login in any tab of this browser. */
const OWNER = ['corpId', 'userName'];

const cells = new Map<string, { cell: unknown; forget: () => void }>();

/**
 * One signal for each key. A text is kept as it is, anything else as JSON.
 * What is missing, damaged or was stored from a missing value reads as `start`.
 */
export function stored<T>(key: string, start: T, { place = 'localStorage', lasting = false }: Keeping = {}): Stored<T> {
  const name = `${place} ${key}`;
  if (!cells.has(name)) {
    const ours = () => lasting || place === 'sessionStorage' || OWNER.includes(key) || isOurs();
    const value = signal(ours() ? read(place, key, start) : start);
    const set = (next: T) => {
      value.set(next ?? start);
      if (ours()) write(place, key, next);
    };
    const cell = Object.assign(value.asReadonly(), { set, update: (next: (value: T) => T) => set(next(value())) });
    const forget = () => {
      if (!lasting) value.set(start);
      else if (value() !== start) set(value());
    };
    cells.set(name, { cell, forget });
  }
  return cells.get(name)!.cell as Stored<T>;
}

/**
 * Empties every value but what lasts, and both storages. Copies of somebody who has signed in in another tab since are
 * left to them, unless `theirs` go too. Answers whether local storage was emptied.
 */
export function forgetStored({ theirs = false } = {}): boolean {
  const all = theirs || isOurs();
  if (all) attempt(() => localStorage.clear());
  attempt(() => sessionStorage.clear());
  for (const { forget } of cells.values()) forget();
  return all;
}

const isOurs = () => OWNER.every(key => (attempt(() => localStorage.getItem(key)) ?? '') === stored(key, '')());

/** A page may be refused its storage, and storage may be full. */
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
