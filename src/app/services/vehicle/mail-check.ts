/*
 * Sends a list of mail addresses to the server in one request and reduces the reply to three
 * outcomes, so that a caller can tell a rejected address from a check that gave no answer.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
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

  /** "valid": mail reaches all of these addresses. */
  check(addresses: readonly string[]): Observable<'valid' | 'invalid' | 'away'> {
    if (!addresses.length) return of('valid');
    // JSON.stringify leaves out undefined, so without a company the question has no data key.
    const question = JSON.stringify({ email1: addresses.join(','), data: this.session.company() || undefined });
    return this.ajax.ajaxGetWithString(address`${serverUrl.web}/alert/emailvalidation/${question}`).pipe(
      map(reply => {
        const answer = parsed<Record<string, unknown> | null>(reply, null);
        if (!answer) return 'away';
        // A single false among the values is enough for "invalid".
        return Object.values(answer).includes(false) ? 'invalid' : 'valid';
      }),
    );
  }
}
