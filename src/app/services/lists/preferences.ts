import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isRecord } from '../../domain/reply';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** Stands for the company in calls about lists that are the same for all companies. */
export const EVERY_COMPANY = '""';

/** Reads the lists and settings that the server keeps under keys. */
@Injectable({ providedIn: 'root' })
export class Preferences {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** For the user's own company, unless another is given. */
  get = <T = unknown>(key: string, company?: string) => this.ajax.ajaxGetPerference<T>(this.at(key, company));
  text = (key: string, company?: string) => this.ajax.ajaxGetWithString(this.at(key, company));
  /** A preference that is a table of values by name; null if the answer was something else. */
  table = <T>(key: string, company?: string): Observable<Record<string, T> | null> =>
    this.get(key, company).pipe(
      map(reply => {
        if (reply === '') return {};
        return isRecord(reply) ? (reply as Record<string, T>) : null;
      }),
    );

  private at = (key: string, company = this.session.company()) =>
    address`${serverUrl.web}/login/getPreferences?key=${key}&companyId=${company}`;
}
