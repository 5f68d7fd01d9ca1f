import { DOCUMENT, effect, inject, Injectable, untracked } from '@angular/core';
import { FilterService } from 'primeng/api';
import { AutoFocus } from 'primeng/autofocus';
import { Base } from 'primeng/base';
import { PrimeNG } from 'primeng/config';
import { BETWEEN_NAMES, latinDigits } from '../domain/text';
import { Texts } from '../services/texts';
import { compare as compareTexts } from './data-grid/order';
import { Look } from './look';

/** PrimeNG's own texts: its names for them, and our text keys. */
const WORDS = {
  clear: 'Clear',
  today: 'Today',
  emptyMessage: 'No data available',
  emptyFilterMessage: 'No data available',
};
const LABELS = {
  selectAll: 'Select all',
  unselectAll: 'Select all',
  selectRow: 'Select',
  unselectRow: 'Select',
};
/** Lets PrimeNG's filters find numbers typed in Arabic or Latin digits, and names in either language. */
function findInBothScripts({ filters }: FilterService) {
  for (const way of ['startsWith', 'contains', 'notContains', 'endsWith', 'equals', 'notEquals']) {
    const compare = filters[way as 'contains'];
    filters[way as 'contains'] = (value: unknown, typed: unknown, locale?: string) => {
      const fits = (name: string) => compare(name, latinDigits(String(typed ?? '')), locale);
      const names = latinDigits(String(value ?? '')).split(BETWEEN_NAMES);
      return way.startsWith('not') ? names.every(fits) : names.some(fits);
    };
  }
}

/** Lets PrimeNG's filters compare times by size, as sorting does. As texts, "9:40" would be more than "10:05". */
function compareTimes({ filters }: FilterService) {
  for (const way of ['lt', 'lte', 'gt', 'gte'] as const) {
    const compare = filters[way];
    filters[way] = (value: unknown, limit: unknown) =>
      value !== null && typeof limit === 'string'
        ? compare(compareTexts(String(value), limit), 0)
        : compare(value, limit);
  }
}

/** Escape closes an open PrimeNG list or calendar, but not the Ionic dialog below it, which hears the same key. */
function closeOneAtATime(page: Document) {
  const lists = 'body > .p-component, body > p-motion > .p-component';
  const keep = ({ key }: KeyboardEvent) => {
    if (key !== 'Escape' || !page.querySelector(lists)) return;
    const dialogs = [...page.querySelectorAll('ion-modal')].filter(dialog => dialog.backdropDismiss);
    dialogs.forEach(dialog => (dialog.backdropDismiss = false));
    setTimeout(() => dialogs.forEach(dialog => (dialog.backdropDismiss = true)));
  };
  page.addEventListener('keydown', keep, true);
}

const speaker = (texts: Texts) => (words: Record<string, string>) =>
  Object.fromEntries(Object.entries(words).map(([name, key]) => [name, texts.t(key)]));

/** Runs at once, and again when a text changes. An effect alone would come too late for the first control. */
function now(speak: () => void) {
  untracked(speak);
  effect(speak);
}

/** Sets up PrimeNG. Each control in this folder injects it, so that this happens with the first one. */
@Injectable({ providedIn: 'root' })
export class PrimeSetup {
  constructor() {
    const prime = inject(PrimeNG);
    const texts = inject(Texts);
    const say = speaker(texts);

    prime.setConfig({ theme: { preset: Look, options: { darkModeSelector: false } }, overlayAppendTo: 'body' });
    Base.clearLoadedStyleNames = () => {}; // or every new control writes all styles again
    // or all of PrimeNG's buttons get the attribute `autofocus`, and Safari goes to the first
    AutoFocus.prototype.onAfterContentChecked = () => {};
    findInBothScripts(inject(FilterService));
    compareTimes(inject(FilterService));
    closeOneAtATime(inject(DOCUMENT));
    now(() => prime.setTranslation({ ...say(WORDS), aria: { ...prime.translation.aria, ...say(LABELS) } }));
  }
}
