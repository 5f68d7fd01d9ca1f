import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { isRecord, parsed, rowsOf, says } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { HiringCompanyRow } from '../../interfaces/vehicle';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

interface Hirings {
  rows: readonly HiringCompanyRow[];
  /** The companies that hire vehicles here. */
  companies: readonly string[];
}

/** Which vehicles are hired out, and to whom. */
@Injectable({ providedIn: 'root' })
export class HiringApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  list(): Observable<Hirings | null> {
    return this.ajax.ajaxGetObject(`${serverUrl.web}/company/getHiringCompanyAndGrid`).pipe(
      map(text => {
        const { companyGrid, companyNames } = parsed<Record<string, unknown>>(text, {});
        const rows = rowsOf<HiringCompanyRow>(companyGrid as HiringCompanyRow[]);
        return rows && { rows, companies: namesOf(companyNames) };
      }),
    );
  }

  /** Hires vehicles out to a company; without one, takes them back. Emits whether it worked. */
  assign(vins: readonly string[], company?: string): Observable<boolean> {
    const own = this.session.company();
    return this.ajax
      .ajaxPostWithString(`${serverUrl.web}/company/savehiringCompanyeData`, {
        companyName: company ?? own,
        vin: vins,
        companyID: own,
        userid: this.session.user(),
      })
      .pipe(map(reply => says(reply, 'success')));
  }
}

/** The server may name companies as texts or as records. */
const namesOf = (list: unknown) =>
  (Array.isArray(list) ? list : [])
    .map(entry => textOf(isRecord(entry) ? Object.values(entry)[0] : entry))
    .filter(Boolean);
