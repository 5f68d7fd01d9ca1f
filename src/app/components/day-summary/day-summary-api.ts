/*
 * Requests the executive summary of one vehicle for a single day and has `rowsOf` turn the reply
 * into rows.
 */
import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { app, serverUrl } from '../../../environments/environment';
import { rowsOf } from '../../domain/reply';
import type { ExecutiveSummaryQuery, ExecutiveSummaryRow } from '../../interfaces/vehicle';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';

@Injectable({ providedIn: 'root' })
export class DaySummaryApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** A vehicle's summary of a day. An empty list if the server has none. */
  of(vin: string, day: string) {
    // Both ends are the same day, which limits the report to that day.
    const query: ExecutiveSummaryQuery = {
      vin,
      fromDate: day,
      toDate: day,
      companyId: this.session.company(),
      userId: this.session.user(),
      entryPoint: app.entryPoint,
    };
    // `map` also passes an index, so a second parameter added to `rowsOf` would receive it.
    return this.ajax
      .ajaxPostMethod<ExecutiveSummaryRow[]>(serverUrl.web + '/report/executiveSummary', query)
      .pipe(map(rowsOf<ExecutiveSummaryRow>));
  }
}
