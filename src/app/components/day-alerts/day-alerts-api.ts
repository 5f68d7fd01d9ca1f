/*
 * Asks the server for one vehicle's alerts between the start and the end of the current UTC day,
 * for the company and user of the session.
 */
import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { utcDay } from '../../domain/time';
import type { AlertQuery, VehicleAlert } from '../../interfaces/alerts';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';

@Injectable({ providedIn: 'root' })
export class DayAlertsApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** Today's alerts of one vehicle, newest first; null when nobody can tell. `places` has them name where they happened. */
  today(vin: string, places: boolean) {
    const day = utcDay(new Date());
    const query: AlertQuery = {
      address: places ? 'true' : 'false',
      vin,
      companyId: this.session.company(),
      userId: this.session.user(),
      fromDate: places ? day : `${day} 00:00:00`,
      toDate: places ? day : `${day} 23:59:59`,
    };
    // Of the replies that are not an array, one stands for a day without alerts and becomes an
    // empty list; the others become null.
    return this.ajax
      .ajaxPostWithBody<VehicleAlert[]>(serverUrl.web + '/alert/mobileAlert', query)
      .pipe(map(alerts => (alerts === '' ? [] : Array.isArray(alerts) ? alerts.toSorted(newestFirst) : null)));
  }
}

/**
 * Compares the times as text, which is right while they share one format with the year first, such
 * as "2026-10-20 10:12:00".
 */
const newestFirst = (a: VehicleAlert, b: VehicleAlert) =>
  a.timeStamp < b.timeStamp ? 1 : a.timeStamp > b.timeStamp ? -1 : 0;
