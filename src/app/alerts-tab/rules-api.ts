import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { isFailure, rowsOf } from '../domain/reply';
import type { AlertConfigRow, AlertDeleteRequest } from '../interfaces/alert-rules';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';
import { stored } from '../services/stored';
import { CacheRefresh } from '../services/vehicle/cache-refresh';

/** The types that the list is asked for, as the server writes them. */
const LISTED = [
  'OVERSPEED',
  'HARSHACCELERATION',
  'Movement',
  'STOP',
  'WOKEUP',
  'OPTIME',
  'IDLE',
  'FATIGUE',
  'SOS',
  'ENGINESTATUS',
  'POWERCUT',
  'POWERON',
  'SEATBELT',
  'PANIC',
  'HARSHBRAKING',
  'DRIFT',
  'PanelAlarms',
  'PreventiveMaintenance',
  'ScheduledMaintenance',
  'ANTITHEFT',
  'LowBattery',
  'TOWED',
  'NOTRANSMISSION',
  'FUEL FILLING',
  'FUEL DRAIN',
  'FUEL MAX THRESHOLD',
  'FUEL MIN THRESHOLD',
  'TEMPERATURE1',
  'TEMPERATURE2',
  'TEMPERATURE3',
  'TEMPERATURE4',
].join(',');

/** The server takes a moment until the cache can read what was saved. */
const UNTIL_STORED_MS = 3000;

/** The company's alert rules. New and changed ones go out through `AlertSave`. */
@Injectable({ providedIn: 'root' })
export class RulesApi {
  private readonly ajax = inject(AjaxService);
  private readonly cache = inject(CacheRefresh);
  private readonly session = inject(Session);
  private readonly role = stored('companyRole');

  list(): Observable<readonly AlertConfigRow[] | null> {
    const company = this.session.company();
    return this.ajax
      .ajaxPostWithBody<AlertConfigRow[]>(`${serverUrl.web}/Alert/DCData`, {
        compId: company,
        brnchId: company,
        userId: this.session.user(),
        Name: 'towedAlert',
        Where: LISTED,
        SubQuery: '',
        Header: { Action: 'gridViewChart', Entity: 'FixMe!' },
      })
      .pipe(map(rowsOf));
  }

  /** One owner's rule, or what the user has of a type for several vehicles. Answers whether the server took it. */
  delete(
    rule: Pick<AlertDeleteRequest, 'alertType' | 'alertVin' | 'plateNo'> & { userId?: string },
  ): Observable<boolean> {
    const company = this.session.company();
    const user = this.session.user();
    const request: AlertDeleteRequest = {
      companyId: company,
      branchId: company,
      userId: rule.userId ?? user,
      alertType: rule.alertType,
      companyRole: this.role(),
      alertVin: rule.alertVin,
      plateNo: rule.plateNo,
      macIp: '',
      loginUser: user,
    };
    return this.ajax.ajaxPostWithString(`${serverUrl.web}/Alert/delete`, request).pipe(map(reply => !isFailure(reply)));
  }

  refresh = (vins: readonly string[]) => this.cache.vehicles(vins);
  /** It goes out even if nobody looks at the rules any more. */
  refreshSoon = (vins: readonly string[]) => void setTimeout(() => this.refresh(vins), UNTIL_STORED_MS);

  /** What the company prefers about alerts. The server expects to be asked; no screen shows it. */
  renderAlerts() {
    const question = `{'key':'Alerts','companyID':${this.session.company()}}`;
    this.ajax.ajaxGetPerference(address`${serverUrl.web}/logins/preference/${question}`).subscribe();
  }
}
