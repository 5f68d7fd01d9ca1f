import { signal, WritableSignal } from '@angular/core';

const cells = new Map<string, WritableSignal<any>>();

/** One signal for each stored key: screens share the value, the browser only keeps a copy of it. */
export function stored<T>(key: string, start: T) {
  if (!cells.has(key)) cells.set(key, signal(read(key) ?? start));
  const cell = cells.get(key) as WritableSignal<T>;
  return Object.assign(cell.asReadonly(), {
    set: (value: T) => {
      cell.set(value);
      write(key, value);
    },
  });
}
function read(key: string) {
  try {
    return JSON.parse(localStorage.getItem(key)!);
  } catch {
    return null;
  }
}
function write(key: string, value: unknown) {
  try {
    localStorage.setItem(key, JSON.stringify(value));
  } catch {
    /* full: the screens still share it */
  }
}
