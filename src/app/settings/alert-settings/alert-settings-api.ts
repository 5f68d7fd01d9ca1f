/*
 * Reads alert rules and the user's mail address, and sends changed rules to the server. The rules
 * are asked for with the company and user of the session at the time of the call, whereas `save`
 * sends a request that the caller has completed.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, rowsOf } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { AlertToggleRequest, AlertToggleRow } from '../../interfaces/settings';
import { AjaxService } from '../../services/ajax.service';
import { answerOf } from '../../services/answer-of';
import { Session } from '../../services/session';
import { OwnAccount } from '../../services/sessions/own-account';

@Injectable({ providedIn: 'root' })
export class AlertSettingsApi {
  /**
   * Needed only for the mail address, which is taken from the account's `fax` field.
   */
  private readonly account = inject(OwnAccount);
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** The rules of one vehicle, or of all ("All"). */
  rules = (vin: string): Observable<AlertToggleRow[] | null> =>
    this.ajax
      .ajaxGet<AlertToggleRow[]>(
        address`${serverUrl.web}/device/bikeappalerts?vin=${vin}&compId=${this.session.company()}&userId=${this.session.user()}`,
      )
      .pipe(map(rowsOf));

  /** The user's mail address; empty if the server has none. */
  mailAddress = (): Observable<string> => this.account.read().pipe(map(account => textOf(account?.fax).trim()));

  /** Resolves to whether the server accepted it. */
  async save(request: AlertToggleRequest): Promise<boolean> {
    const reply = this.ajax.ajaxPostWithString(`${serverUrl.web}/alert/automate/alertconfig`, request, 'slow');
    // False does not prove that nothing was saved, since the answer may have been lost. The
    // component therefore reads the rules again before it reports a failure.
    return !isFailure(await answerOf(reply));
  }
}
