import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { isFailure, rowsOf } from '../domain/reply';
import type { AlertConfigRow, AlertDeleteRequest } from '../interfaces/alert-rules';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';
import { CacheRefresh } from '../services/vehicle/cache-refresh';

/** The types whose rules are requested, as the server spells them. */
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

/** The server needs a moment to store a rule before its cache can read it. */
const UNTIL_STORED_MS = 3000;

/** Rules have no id of their own, but no two of them have all of this in common. */
export const ruleId = (row: AlertConfigRow) =>
  JSON.stringify([row.alertType, row['Vehicle Details'], row.User, row.Range, row.Time, row.Day]);

/** The rules of the same type, vehicle and owner. The server deletes them together. */
export function alike(rows: readonly AlertConfigRow[], rule: AlertConfigRow) {
  const core = (row: AlertConfigRow) => JSON.stringify([row.alertType, row['Vehicle Details'], row.User]);
  return rows.filter(row => core(row) === core(rule));
}

/** The company's alert rules. New and changed ones go out through `AlertSave`. */
@Injectable({ providedIn: 'root' })
export class RulesApi {
  private readonly ajax = inject(AjaxService);
  private readonly cache = inject(CacheRefresh);
  private readonly session = inject(Session);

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

  /**
   * Deletes the rule of one owner, or the user's own rules of a type for several vehicles. Emits whether the server did
   * it.
   */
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
      companyRole: this.session.role(),
      alertVin: rule.alertVin,
      plateNo: rule.plateNo,
      macIp: '',
      loginUser: user,
    };
    return this.ajax.ajaxPostWithString(`${serverUrl.web}/Alert/delete`, request).pipe(map(reply => !isFailure(reply)));
  }

  refresh = (vins: readonly string[]) => this.cache.vehicles(vins);
  /** Has the server read its rules again, even if the user has left the page meanwhile. */
  refreshSoon = (vins: readonly string[]) => void setTimeout(() => this.refresh(vins), UNTIL_STORED_MS);

  /** The company's preferences about alerts. The server expects this request, but no screen shows the answer. */
  renderAlerts() {
    const question = `{'key':'Alerts','companyID':${this.session.company()}}`;
    this.ajax.ajaxGetPerference(address`${serverUrl.web}/logins/preference/${question}`).subscribe();
  }
}
