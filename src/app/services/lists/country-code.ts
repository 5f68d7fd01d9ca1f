import { inject, type Signal, signal } from '@angular/core';
import { lookUp } from '../../domain/look-up';
import type { CountrySetting } from '../../interfaces/account';
import { answerOf } from '../answer-of';
import { EVERY_COMPANY, Preferences } from './preferences';

const COUNTRY = 'India';

/** The code in front of the phone numbers with which users sign in. Accounts have their number without it. */
export function countryCode(): Signal<string> {
  const code = signal('+91');
  const settings = inject(Preferences).get<Record<string, CountrySetting>>('CountrySettings', EVERY_COMPANY);
  // no answer if the user has signed in or out before it came
  void answerOf(settings).then(countries => {
    const found = lookUp(countries || null, COUNTRY)?.countryCode;
    if (found) code.set(found);
  });
  return code.asReadonly();
}
