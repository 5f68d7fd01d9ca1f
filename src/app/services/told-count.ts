import { inject, type Signal, signal, untracked } from '@angular/core';
import { Texts } from './texts';
import { lastingEffect } from './while-shown';

/** A screen reader says how much was found after this pause. Earlier, it would interrupt itself at each letter. */
const REST_MS = 800;

/**
 * The text of a live region: how many entries the search for `text` has found. It is empty without a search, or if
 * `found` gives no number.
 */
export function toldCount(text: () => string, found: () => number | undefined): Signal<string> {
  const { counted, n } = inject(Texts);
  const told = signal('');
  lastingEffect(ended => {
    told.set('');
    if (!text()) return;
    const tell = () => {
      const count = found();
      if (count !== undefined) told.set(`${n(count)} ${counted('results', count)}`);
    };
    const rest = setTimeout(() => untracked(tell), REST_MS);
    ended(() => clearTimeout(rest));
  });
  return told.asReadonly();
}
