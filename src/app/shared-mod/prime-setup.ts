import { DOCUMENT, effect, inject, Injectable, untracked } from '@angular/core';
import { FilterService } from 'primeng/api';
import { AutoFocus } from 'primeng/autofocus';
import { Base } from 'primeng/base';
import { PrimeNG } from 'primeng/config';
import { BETWEEN_NAMES, latinDigits } from '../domain/text';
import { Texts } from '../services/texts';
import { compare as compareTexts } from './data-grid/order';
import { Look } from './look';

/** What PrimeNG says by itself, by its own names for it. */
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
/** Its calendar's. Month and year are buttons that say themselves. */
const DATES = {
  chooseDate: 'Choose a date',
  chooseMonth: '',
  chooseYear: '',
  prevMonth: 'Previous month',
  nextMonth: 'Next month',
  prevYear: 'Previous year',
  nextYear: 'Next year',
  prevDecade: 'Earlier years',
  nextDecade: 'Later years',
  prevHour: 'One hour less',
  nextHour: 'One hour more',
  prevMinute: 'One minute less',
  nextMinute: 'One minute more',
};

/** Sunday was the fourth of January 1970. */
function days(locale: string, weekday: 'long' | 'short' | 'narrow') {
  const { format } = new Intl.DateTimeFormat(locale, { weekday, timeZone: 'UTC' });
  return Array.from({ length: 7 }, (_, day) => format(Date.UTC(1970, 0, 4 + day)));
}
function months(locale: string, month: 'long' | 'short') {
  const { format } = new Intl.DateTimeFormat(locale, { month, timeZone: 'UTC' });
  return Array.from({ length: 12 }, (_, at) => format(Date.UTC(1970, at)));
}

/** A filter finds a number whichever digits it is typed in, and a name by either of its languages. */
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

/** Times are less or more by their size, as they are sorted: by its signs "9:40" would be more than "10:05". */
function compareTimes({ filters }: FilterService) {
  for (const way of ['lt', 'lte', 'gt', 'gte'] as const) {
    const compare = filters[way];
    filters[way] = (value: unknown, limit: unknown) =>
      value !== null && typeof limit === 'string'
        ? compare(compareTexts(String(value), limit), 0)
        : compare(value, limit);
  }
}

/** Escape closes an open list or calendar, but not also the dialog behind it: both wait for it on the document. */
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

/** Also at once: the first field is written before effects run. */
function now(speak: () => void) {
  untracked(speak);
  effect(speak);
}

/** PrimeNG's look and words; each of its wrapped controls asks for it, so it comes with the first one. */
@Injectable({ providedIn: 'root' })
export class PrimeSetup {
  constructor() {
    const prime = inject(PrimeNG);
    const texts = inject(Texts);
    const say = speaker(texts);

    prime.setConfig({ theme: { preset: Look, options: { darkModeSelector: false } }, overlayAppendTo: 'body' });
    Base.clearLoadedStyleNames = () => {}; // the look stays: without this, every new control writes its styles again
    AutoFocus.prototype.onAfterContentChecked = () => {}; // it marks all of PrimeNG's buttons, and Safari goes to the first
    findInBothScripts(inject(FilterService));
    compareTimes(inject(FilterService));
    closeOneAtATime(inject(DOCUMENT));
    now(() => prime.setTranslation({ ...say(WORDS), aria: { ...prime.translation.aria, ...say(LABELS) } }));
  }
}

/** The names of days and months: only date fields need them, and writing them takes a moment. */
@Injectable({ providedIn: 'root' })
export class Calendar {
  constructor() {
    const prime = inject(PrimeNG);
    const texts = inject(Texts);
    const say = speaker(texts);
    now(() => {
      const locale = texts.lang() === 'ar' ? 'ar-SA-u-ca-gregory' : 'en-GB';
      prime.setTranslation({
        ...say(DATES),
        dayNames: days(locale, 'long'),
        dayNamesShort: days(locale, 'short'),
        dayNamesMin: days(locale, 'narrow'),
        monthNames: months(locale, 'long'),
        monthNamesShort: months(locale, 'short'),
      });
    });
  }
}
