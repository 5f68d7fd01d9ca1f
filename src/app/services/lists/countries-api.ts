import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { textsOf } from '../../domain/reply';
import { Session } from '../session';
import { Texts } from '../texts';
import { EVERY_COMPANY, Preferences } from './preferences';

/** The countries that a server knows. Each list is null where nobody answered. */
@Injectable({ providedIn: 'root' })
export class CountriesApi {
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** Their names, as the language sorts them; servers keep the same list under both keys, and the codes too. */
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

  /** Who isn't signed in asks for no company, by this very word. */
  private company = () => this.session.company() || 'null';
}
