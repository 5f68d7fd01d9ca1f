import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { isFailure, parsed, rowsOf } from '../domain/reply';
import { type Zone, zonesOf } from '../domain/zones';
import type { HiringCompanyRow } from '../interfaces/vehicle';
import type { GeozoneCatalogue, ZoneAssociationRow } from '../interfaces/zones';
import { AjaxService } from '../services/ajax.service';
import { AlertsApi } from '../services/vehicle/alerts-api';
import { Session } from '../services/session';
import type { ComboOption } from '../shared-mod/combo-box/combo-box';

export interface CompanyZones {
  zones: readonly Zone[];
  rows: readonly ZoneAssociationRow[];
}

@Injectable({ providedIn: 'root' })
export class MapviewApi {
  private readonly ajax = inject(AjaxService);
  private readonly alerts = inject(AlertsApi);
  private readonly session = inject(Session);
  /** Who belongs to which zone, as it was last told. */
  private rows: readonly ZoneAssociationRow[] = [];

  zones(): Observable<CompanyZones | null> {
    const catalogue = address`${serverUrl.web}/Alert/GeozoneDatas?data=${this.session.company()}`;
    const members = address`${serverUrl.web}/alert/AssociateZone/${this.session.user()}`;
    return this.ajax.ajaxGetJson<GeozoneCatalogue>(catalogue).pipe(
      switchMap(found => {
        if (isFailure(found)) return of(null);
        return this.ajax.ajaxGetJson<ZoneAssociationRow[]>(members).pipe(
          map(reply => {
            const rows = rowsOf(reply);
            if (rows?.length) this.rows = rows;
            return { zones: zonesOf(found), rows: this.rows };
          }),
        );
      }),
    );
  }

  employeeTypes(): Observable<readonly ComboOption<string>[] | null> {
    const list = address`${serverUrl.web}/login/getPreferences?key=EmployeeTypes&companyId=${this.session.company()}`;
    return this.ajax.ajaxGetPerference<ComboOption<string>[]>(list).pipe(map(rowsOf<ComboOption<string>>));
  }

  /** How many alerts the whole fleet has had today, or null where nobody can tell. */
  todayAlerts(): Observable<number | null> {
    return this.alerts.find().pipe(map(alerts => alerts && alerts.length));
  }

  hiringCompanies(): Observable<readonly HiringCompanyRow[] | null> {
    return this.ajax
      .ajaxGetObject(`${serverUrl.web}/company/getHiringCompanyAndGrid`)
      .pipe(map(text => rowsOf(parsed<{ companyGrid?: HiringCompanyRow[] } | null>(text, null)?.companyGrid)));
  }
}
