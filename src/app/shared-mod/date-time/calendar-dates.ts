import { inject, Injectable, type Provider } from '@angular/core';
import {
  DateAdapter,
  MAT_DATE_FORMATS,
  MAT_NATIVE_DATE_FORMATS,
  type MatDateFormats,
  NativeDateAdapter,
} from '@angular/material/core';
import { Texts } from '../../services/texts';

const LOCALES = { en: 'en-GB', ar: 'ar-SA-u-ca-gregory-nu-arab' } as const;

/** The names and figures of a calendar, in the user's language. A calendar is built anew each time it opens. */
@Injectable()
class CalendarDates extends NativeDateAdapter {
  constructor() {
    super();
    this.setLocale(LOCALES[inject(Texts).lang()]);
  }

  /** Sunday, in both languages. */
  override getFirstDayOfWeek() {
    return 0;
  }
}

/** A month's button shows its short name: a screen reader, and who speaks to the computer, gets the same one. */
const FORMATS: MatDateFormats = {
  ...MAT_NATIVE_DATE_FORMATS,
  display: { ...MAT_NATIVE_DATE_FORMATS.display, monthYearA11yLabel: { year: 'numeric', month: 'short' } },
};

export const CALENDAR_DATES: Provider[] = [
  { provide: DateAdapter, useClass: CalendarDates },
  { provide: MAT_DATE_FORMATS, useValue: FORMATS },
];
