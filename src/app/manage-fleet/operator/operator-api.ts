import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import type { Outcome } from '../../components/record-form/form';
import { address } from '../../domain/address';
import { operatorRecord } from '../../domain/drivers';
import { isFailure, replyText, rowsOf } from '../../domain/reply';
import type { OperatorInfoRow } from '../../interfaces/drivers';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';

type Answer = Observable<Outcome<OperatorInfoRow>>;
const failed = { tell: 'That did not work. Try again.' };

/** The company's drivers. The server calls them operators. */
@Injectable({ providedIn: 'root' })
export class OperatorApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);
  private sender = () => ({ company: this.session.company(), user: this.session.user() });

  /**
   * The answer is a text that holds JSON. Read as JSON, long lists are taken apart in pieces, and thousands of drivers
   * don't freeze the page.
   */
  drivers(): Observable<OperatorInfoRow[] | null> {
    const { company } = this.sender();
    const url = address`${serverUrl.web}/operator/operatorinfo?companyId=${company}&branchId=${company}`;
    return this.ajax.ajaxPostMethod<OperatorInfoRow[]>(url, undefined).pipe(map(rowsOf));
  }
  /** The same drivers from an older call of the server. */
  driversForCards(): Observable<OperatorInfoRow[] | null> {
    const { company, user } = this.sender();
    const query = JSON.stringify({ compnyID: company, branchID: company, companyNme: user });
    return this.ajax
      .ajaxGet<OperatorInfoRow[]>(address`${serverUrl.web}/api/rir/company/operator/${query}`)
      .pipe(map(rowsOf));
  }

  /** Adds a driver. Every answer but "failure" and "{}" means that it worked. */
  add = (driver: OperatorInfoRow): Answer =>
    this.ajax.ajaxPutMethod(`${serverUrl.web}/operator/addOperatorInfo`, operatorRecord(driver, this.sender())).pipe(
      map(reply => {
        const added = !!reply && reply.length > 2 && reply !== 'failure';
        return added ? { done: true, tell: 'Operator added succesfully' } : failed;
      }),
    );

  /** Changes a driver. An empty answer means that it worked, and every text that the server refuses. */
  change(driver: OperatorInfoRow, before: OperatorInfoRow, changed: readonly string[]): Answer {
    const record = operatorRecord(driver, this.sender(), before, changed);
    return this.ajax.ajaxPostWithString(`${serverUrl.web}/operator/updateOperatorInfo`, record).pipe(
      map(reply => {
        if (isFailure(reply)) return failed;
        const isEmpty = typeof reply !== 'string';
        return isEmpty ? { done: true, tell: 'Updated succesfully' } : { tell: 'Operator is already associated' };
      }),
    );
  }

  /**
   * Deletes a driver. With `words`, only this answer means that it worked; without them, every answer but a refusal.
   */
  remove = ({ operatorID }: OperatorInfoRow, words?: string): Answer =>
    this.ajax.ajaxDeleteWithString(address`${serverUrl.web}/operator/deleteOperatorInfo?operatorID=${operatorID}`).pipe(
      map(reply => {
        const said = isFailure(reply) || typeof reply === 'string' ? replyText(reply) : '';
        if (said === 'Operator is already Associated') return { tell: 'Associated operator cannot be deleted' };
        const done = words ? said === words : !!said && said !== 'failure';
        return done ? { done: true, tell: 'Deleted successfully' } : failed;
      }),
    );
}
