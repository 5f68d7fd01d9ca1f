import { inject, Injectable, type Provider } from '@angular/core';
import { DateAdapter, MAT_DATE_FORMATS, MAT_NATIVE_DATE_FORMATS, NativeDateAdapter } from '@angular/material/core';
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

export const CALENDAR_DATES: Provider[] = [
  { provide: DateAdapter, useClass: CalendarDates },
  { provide: MAT_DATE_FORMATS, useValue: MAT_NATIVE_DATE_FORMATS },
];
