import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { textsOf } from '../../domain/reply';
import { Session } from '../session';
import { Texts } from '../texts';
import { EVERY_COMPANY, Preferences } from './preferences';

/** The countries that the server knows. A list is null if the server did not answer. */
@Injectable({ providedIn: 'root' })
export class CountriesApi {
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** Their names in alphabetical order. Servers keep the same list under both keys; so with the codes below. */
  names = (key: 'Countries' | 'countries' = 'Countries'): Observable<string[] | null> =>
    this.preferences.get(key, this.company()).pipe(
      map(reply => {
        const { lang, t } = this.texts;
        const { compare } = new Intl.Collator(lang());
        return textsOf(reply)?.sort((one, other) => compare(t(one), t(other))) ?? null;
      }),
    );
  /** "India" to "IN" */
  codes = (key: 'CountryCode' | 'countrycode' = 'CountryCode') => this.preferences.table<string>(key, this.company());
  /** "IN" to "India" */
  namesByCode = () => this.preferences.table<string>('codeToCountry', EVERY_COMPANY);

  /** Before a login, the server expects the word "null" in place of a company. */
  private company = () => this.session.company() || 'null';
}
