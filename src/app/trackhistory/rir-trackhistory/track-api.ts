import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of } from 'rxjs';
import { app, serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, rowsOf, textIn } from '../../domain/reply';
import type { ReportRow } from '../../domain/reports/definition';
import { localDay, localStamp } from '../../domain/time';
import { splitAtMidnight } from '../../domain/track';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';
import { type TrackPeriod, type TripRangeRow, tripRows, twelveHours } from './periods';

/**
 * What the server knows about a vehicle's past, except for its points. Calls emit null if the server did not answer.
 */
@Injectable({ providedIn: 'root' })
export class TrackApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  trips(vin: string, { from, to }: TrackPeriod): Observable<readonly TripRangeRow[] | null> {
    const dates = { fromDate: localDay(from), toDate: localDay(to) };
    const times = { fromTime: twelveHours(from), toTime: twelveHours(to) };
    return this.ajax
      .ajaxPostMethod<unknown>(`${serverUrl.web}/trackHistory/trackhistoryRIR`, { vin, ...dates, ...times })
      .pipe(map(reply => (isFailure(reply) ? null : tripRows(reply))));
  }

  /** The trip report. The server accepts a single date, so there is a call for each day. */
  report(vin: string, { from, to }: TrackPeriod): Observable<readonly ReportRow[] | null> {
    const dates = splitAtMidnight(from, to).map(day =>
      this.ajax.ajaxGet<{ trackHistory?: ReportRow[] }>(
        address`${serverUrl.web}/report/trackReport?vehicleNo=${vin}&fromDate=${day.date}&fromtime=${day.from}&totime=${day.to}`,
        'slow',
      ),
    );
    if (!dates.length) return of([]);
    return forkJoin(dates).pipe(
      map(replies =>
        replies.some(isFailure) ? null : replies.flatMap(reply => rowsOf((reply && reply.trackHistory) || []) ?? []),
      ),
    );
  }

  /** The route as a KML document; empty if there is none. */
  kml({ vin, plateNo }: LiveVehicleRecord, { from, to }: TrackPeriod): Observable<string | null> {
    const company = this.session.company();
    return this.ajax
      .ajaxGetObject(
        address`${serverUrl.web}/trackHistory/generateKMLServlet?name=BackTracking&selectedVehicle=${vin}&fromDate=${localStamp(from)}&toDate=${localStamp(to)}&compName=${company}&brnchName=${company}&userName=${this.session.user()}&selectedVehiPlateNo=${plateNo}&entryPoint=${app.entryPoint}`,
        'slow',
      )
      .pipe(map(textIn));
  }

  /**
   * A token for a link that others will open; undefined if the server gives none. It is the server that narrows it to the
   * vehicle and the period of the link that is stored next.
   */
  viewToken(password: string | null): Observable<string | undefined> {
    const user = { companyname: this.session.company(), username: this.session.user(), password };
    return this.ajax
      .ajaxPostMethod<{ token?: string }>(`${serverUrl.web}/authenticatebyuser`, user)
      .pipe(map(reply => (isFailure(reply) ? undefined : reply.token)));
  }

  /** Stores a long link on the server. Emits its short id. */
  shorten(fullURL: string): Observable<string | undefined> {
    return this.ajax
      .ajaxPostMethod<{ shortURL?: string }>(`${serverUrl.web}/device/trackApigenerate`, { fullURL })
      .pipe(map(reply => (isFailure(reply) ? undefined : reply.shortURL)));
  }
}
