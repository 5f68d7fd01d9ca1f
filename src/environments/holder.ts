import { signal } from '@angular/core';

/** A record that anybody may write field by field and any template may read: each field is a signal underneath. */
export function holder<T extends object>(start: T): T {
  for (const key of Object.keys(start) as (keyof T)[]) {
    const field = signal(start[key]);
    Object.defineProperty(start, key, { get: field, set: field.set, enumerable: true });
  }
  return start;
}
