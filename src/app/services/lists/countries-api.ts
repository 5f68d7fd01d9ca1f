import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isRecord, textsOf } from '../../domain/reply';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** The countries that a server knows. Each list is null where nobody answered. */
@Injectable({ providedIn: 'root' })
export class CountriesApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** Their names; servers keep the same list under both keys, and the codes too. */
  names = (key: 'Countries' | 'countries' = 'Countries'): Observable<string[] | null> =>
    this.ask(key).pipe(map(textsOf));
  /** "India" to "IN" */
  codes = (key: 'CountryCode' | 'countrycode' = 'CountryCode') => this.table(key);
  /** "IN" to "India" */
  namesByCode = () => this.table('codeToCountry', '""'); // the same for all companies

  private table = (key: string, company?: string): Observable<Record<string, string> | null> =>
    this.ask(key, company).pipe(
      map(reply => (isRecord(reply) ? (reply as Record<string, string>) : reply === '' ? {} : null)),
    );
  /** Who isn't signed in asks for no company, by this very word. */
  private ask = (key: string, company = this.session.company() || 'null') =>
    this.ajax.ajaxGetPerference<unknown>(
      address`${serverUrl.web}/login/getPreferences?key=${key}&companyId=${company}`,
    );
}
