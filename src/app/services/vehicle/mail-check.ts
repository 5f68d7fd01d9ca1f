import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { parsed } from '../../domain/reply';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** Asks the server whether mail can reach addresses. */
@Injectable({ providedIn: 'root' })
export class MailCheck {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** Emits null if the server did not answer. */
  reaches(addresses: readonly string[]): Observable<boolean | null> {
    const question = JSON.stringify({ email1: addresses.join(','), data: this.session.company() || undefined });
    return this.ajax.ajaxGetWithString(address`${serverUrl.web}/alert/emailvalidation/${question}`).pipe(
      map(reply => {
        const answer = parsed<Record<string, unknown> | null>(reply, null);
        return answer && !Object.values(answer).includes(false);
      }),
    );
  }
}
