/*
 * Reads, adds, changes and deletes the ranges of days in which the school differs from its usual
 * week. The calls share one base path and differ in its last part. Their replies become rows, a
 * yes or no, or the outcome that a form shows.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import type { Outcome } from '../../components/record-form/form';
import { address } from '../../domain/address';
import { parsed, rowsOf } from '../../domain/reply';
import type { SchoolDateRangeRow } from '../../interfaces/school';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';
import { deletionOutcome, withoutEmpty } from '../replies';

/**
 * What the user enters. The id is left out because new days have none yet.
 */
export type DaysEntries = Omit<SchoolDateRangeRow, 'id'>;

/** Days on which the school is closed or, if it usually is, open. Empty values are not sent. */
@Injectable({ providedIn: 'root' })
export class SchoolDaysApi {
  private readonly ajax = inject(AjaxService);
  private readonly company = inject(Session).company;

  list = (): Observable<SchoolDateRangeRow[] | null> =>
    this.ajax.ajaxGet<SchoolDateRangeRow[]>(this.path('getschooldisabledate')).pipe(map(rowsOf));

  /** Emits whether the days were added. */
  add({ type, reason, fromDate, toDate }: DaysEntries): Observable<boolean> {
    // Adding has its own names for two values: type goes out as schoolDateType and reason as
    // schoolDateReason, while update sends them under their plain names.
    const range = { schoolDateType: type, schoolDateReason: reason, fromDate, toDate, mode: 'New' };
    return this.ajax
      .ajaxPostWithString(this.path('addschooldisabledate'), withoutEmpty({ ...this.own(), ...range }))
      .pipe(map(reply => reply === 'Success'));
  }
  /** Emits whether the days were changed. */
  update({ type, reason, fromDate, toDate }: DaysEntries, { id }: SchoolDateRangeRow): Observable<boolean> {
    // The reply is read as an object with a message here, not as the bare word that add expects.
    // Any other message, or none, gives false.
    return this.ajax
      .ajaxPostWithString(this.path('updateschooldisabledate'), withoutEmpty({ id, fromDate, toDate, type, reason }))
      .pipe(map(reply => parsed<{ message?: string }>(reply, {}).message === 'Updated Successfully'));
  }
  remove = ({ id }: SchoolDateRangeRow): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithBody(this.path('deleteschooldisabledate') + address`?id=${id}`, this.own())
      .pipe(map(deletionOutcome));

  private path = (call: string) => `${serverUrl.web}/schoolEnableDisable/${call}`;
  /**
   * Sent by add and remove. The other two calls do not use it.
   */
  private own = () => ({ companyId: this.company(), branchId: this.company() });
}
