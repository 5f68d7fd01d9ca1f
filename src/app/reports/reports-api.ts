import { inject, Injectable } from '@angular/core';
import { map, Observable, of, switchMap } from 'rxjs';
import { app, languageInitializer, serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { isFailure, rowsOf, textsOf, wentThrough } from '../domain/reply';
import type { Asker, ReportDefinition, ReportEntries } from '../domain/reports/definition';
import { type RecurrenceRecord, schedule } from '../domain/reports/schedule';
import { mailerror } from '../domain/validation';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';
import { MailCheck } from '../services/vehicle/mail-check';

/** Runs reports, and manages the schedules by which the server mails them. */
@Injectable({ providedIn: 'root' })
export class ReportsApi {
  private readonly ajax = inject(AjaxService);
  private readonly mail = inject(MailCheck);
  private readonly session = inject(Session);

  asker = (): Asker => ({
    company: this.session.company(),
    user: this.session.user(),
    entryPoint: app.entryPoint,
    arabic: languageInitializer.selectedLang === 'ar',
  });

  /** The answer as the server sent it; null if there was none. An empty text is an answer without data. */
  ask({ ask, key }: ReportDefinition, entries: ReportEntries): Observable<unknown> {
    const { path, body, get } = ask!(entries, this.asker());
    return this.road(path, body, key, get).pipe(
      map(reply => (isFailure(reply) || (typeof reply === 'string' && reply) ? null : reply)),
    );
  }

  /**
   * Has the server mail a report regularly. Emits the reason if it refuses, for example an address that can't get mail,
   * or null.
   */
  schedule(entries: ReportEntries): Observable<string | null> {
    const request = schedule(entries, this.asker(), new Date());
    const failed = 'That did not work. Try again.';
    return this.mail.check([request.email]).pipe(
      switchMap(mail => {
        if (mail === 'away') return of(failed);
        if (mail === 'invalid') return of(mailerror);
        return this.road('/ReportController/SaveRecurrence/', request, 'recurrence', true).pipe(
          map(reply => (typeof reply === 'string' && !['', '{}'].includes(reply) ? null : failed)),
        );
      }),
    );
  }

  schedules(): Observable<readonly RecurrenceRecord[] | null> {
    const { company, user } = this.asker();
    const question = JSON.stringify({ companyID: company, branchID: company, userID: user });
    return this.ajax
      .ajaxGetObject(address`${serverUrl.web}/ReportController/getRecurrencedata/${question}`)
      .pipe(map(rowsOf<RecurrenceRecord>));
  }

  /** Starts, stops or deletes schedules. Emits whether the server did it. */
  change(how: 'start' | 'stop' | 'delete', ids: readonly RecurrenceRecord['id'][]): Observable<boolean> {
    const { company, user } = this.asker();
    const request = JSON.stringify({
      companyId: company,
      branchId: company,
      userId: user,
      ...(how === 'start' && { start: 'start' }),
      id: ids
        .map(id => `${id},`)
        .reverse()
        .join(''),
    });
    const call = how === 'delete' ? 'deletrecurrencedata' : 'stoprecurrence';
    return this.ajax
      .ajaxGetWithString(`${serverUrl.web}/ReportController/${call}/` + encodeURIComponent(request))
      .pipe(map(wentThrough));
  }

  /** The bus routes to choose from in the school's reports. */
  routes(): Observable<readonly string[] | null> {
    const { company } = this.asker();
    return this.ajax
      .ajaxGet<unknown>(address`${serverUrl.web}/routetrip/getRoutename?compId=${company}&branchId=${company}`)
      .pipe(map(textsOf));
  }

  private road = (path: string, body: unknown, key: string, get = false) =>
    new Observable<unknown>(answer =>
      this.ajax.ajaxReportServices(
        path,
        body,
        key,
        reply => {
          answer.next(reply);
          answer.complete();
        },
        get ? 'get' : 'post',
      ),
    );
}
