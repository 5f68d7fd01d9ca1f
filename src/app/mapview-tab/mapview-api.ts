import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { rowsOf } from '../domain/reply';
import { AjaxService } from '../services/ajax.service';
import { AlertsApi } from '../services/vehicle/alerts-api';
import { Session } from '../services/session';
import type { ComboOption } from '../shared-mod/combo-box/combo-box';

@Injectable({ providedIn: 'root' })
export class MapviewApi {
  private readonly ajax = inject(AjaxService);
  private readonly alerts = inject(AlertsApi);
  private readonly session = inject(Session);

  employeeTypes(): Observable<readonly ComboOption<string>[] | null> {
    const list = address`${serverUrl.web}/login/getPreferences?key=EmployeeTypes&companyId=${this.session.company()}`;
    return this.ajax.ajaxGetPerference<ComboOption<string>[]>(list).pipe(map(rowsOf<ComboOption<string>>));
  }

  /** How many alerts the whole fleet has had today, or null where nobody can tell. */
  todayAlerts(): Observable<number | null> {
    return this.alerts.find().pipe(map(alerts => alerts && alerts.length));
  }
}
