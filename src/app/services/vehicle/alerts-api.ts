import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable, of, tap } from 'rxjs';
import { serverUrl, storageVariable } from '../../../environments/environment';
import { receiveAlerts } from '../../domain/alerts';
import { isFailure, rowsOf } from '../../domain/reply';
import { localDay } from '../../domain/time';
import type { AlertQuery, VehicleAlert } from '../../interfaces/alerts';
import type { RestFailure } from '../../interfaces/rest';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** The alerts of vehicles, newest first; null if the server did not answer. */
@Injectable({ providedIn: 'root' })
export class AlertsApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** Today's alerts of the whole fleet, unless `asked` says otherwise. */
  find(asked: Partial<AlertQuery> = {}): Observable<readonly VehicleAlert[] | null> {
    const day = localDay(new Date());
    const query: AlertQuery = {
      address: 'false',
      vin: 'All',
      companyId: this.session.company(),
      userId: this.session.user(),
      fromDate: `${day} 00:00:00`,
      toDate: `${day} 23:59:59`,
      ...asked,
    };
    return this.ajax.ajaxPostWithBody<VehicleAlert[]>(`${serverUrl.web}/alert/mobileAlert`, query).pipe(
      map(reply => {
        const alerts = rowsOf(reply);
        return alerts && receiveAlerts(alerts);
      }),
    );
  }

  /** Today's alerts of one vehicle. With `address` they tell where they happened. */
  ofVehicle(vin: string, address: AlertQuery['address'] = 'false') {
    const day = localDay(new Date());
    return this.find({ vin, address, fromDate: day, toDate: day });
  }

  /** The types of alerts that this company has. They are loaded after the login, or when they are first needed. */
  types(): Observable<NonNullable<typeof storageVariable.comboReports> | RestFailure> {
    const ask = defer(() =>
      this.ajax.ajaxPostMethod<NonNullable<typeof storageVariable.comboReports>>(
        `${serverUrl.web}/alert/getAlertConfig`,
        { companyId: this.session.company() },
      ),
    ).pipe(
      tap(types => {
        if (!isFailure(types)) storageVariable.comboReports = types;
      }),
    );
    return defer(() => (storageVariable.comboReports ? of(storageVariable.comboReports) : ask));
  }
}
