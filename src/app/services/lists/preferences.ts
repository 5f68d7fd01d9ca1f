import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isRecord } from '../../domain/reply';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** In place of a company: what is the same for all of them. */
export const EVERY_COMPANY = '""';

/** The lists and settings that the server keeps by their keys. */
@Injectable({ providedIn: 'root' })
export class Preferences {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** Those of the user's own company, if not told otherwise. */
  get = <T = unknown>(key: string, company?: string) => this.ajax.ajaxGetPerference<T>(this.at(key, company));
  text = (key: string, company?: string) => this.ajax.ajaxGetWithString(this.at(key, company));
  /** A record by names; null where none came. */
  table = <T>(key: string, company?: string): Observable<Record<string, T> | null> =>
    this.get(key, company).pipe(
      map(reply => (isRecord(reply) ? (reply as Record<string, T>) : reply === '' ? {} : null)),
    );

  private at = (key: string, company = this.session.company()) =>
    address`${serverUrl.web}/login/getPreferences?key=${key}&companyId=${company}`;
}
