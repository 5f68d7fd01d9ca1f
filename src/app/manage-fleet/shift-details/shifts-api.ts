import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import type { Outcome } from '../../components/record-form/form';
import { address } from '../../domain/address';
import { isFailure, replyText, rowsOf, inPlainText, says } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { ShiftRecord } from '../../interfaces/employees';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';

/** The server's answer if it refuses. Every other answer means that it worked. */
const REFUSED = 'failure';

/** The shifts in which the company's employees work. */
@Injectable({ providedIn: 'root' })
export class ShiftsApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  list = (): Observable<ShiftRecord[] | null> =>
    this.ajax
      .ajaxPostWithBody<ShiftRecord[]>(`${serverUrl.web}/employe/getShiftDetails`, this.asker())
      .pipe(map(reply => rowsOf(reply)?.map(row => ({ ...row, shiftName: textOf(row.shiftName) })) ?? null));

  /** Adds a shift, or changes the one with this id. Emits whether the server did it. */
  save({ shiftId, ...shift }: Partial<Pick<ShiftRecord, 'shiftId'>> & Omit<ShiftRecord, 'shiftId'>) {
    const record = {
      shiftStartTime: shift.shiftStartTime,
      shiftEndTime: shift.shiftEndTime,
      shiftName: shift.shiftName,
      shiftType: shift.shiftType.replace(/\s/g, ''),
      ...this.asker(),
      ...(shiftId !== undefined && { shiftId }),
    };
    return this.ajax
      .ajaxPostWithString(`${serverUrl.web}/employe/addShiftDetails`, record)
      .pipe(map(reply => !isFailure(reply) && replyText(reply) !== REFUSED));
  }

  /**
   * Deletes a shift. If employees work in it, the server refuses. That counts as `done`, too, so that the list is read
   * again: the shift may have got its first employee only now.
   */
  remove = ({ shiftId }: ShiftRecord): Observable<Outcome> =>
    this.ajax.ajaxDeleteWithString(address`${serverUrl.web}/employe/delShiftDetails?id=${shiftId}`).pipe(
      map(reply => {
        if (!inPlainText(reply)) return { done: false, tell: 'Failed' };
        return {
          done: true,
          tell: says(reply, REFUSED) ? "Associated shift can't be deleted" : 'Deleted successfully',
        };
      }),
    );

  private asker() {
    const company = this.session.company();
    return { companyID: company, branchID: company, userId: this.session.user() };
  }
}
