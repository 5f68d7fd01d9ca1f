import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { isFailure } from '../domain/reply';
import type { ZoneAlertSettings } from '../interfaces/zone-alerts';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';
import { removalOf, type ZoneLink } from './links';

/** The links between vehicles and zones, and the alerts for entering and leaving. */
@Injectable({ providedIn: 'root' })
export class ZoneAlertsApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** Fetches the company's vehicles with their groups into `storageVariable`. */
  loadGroups = () => this.ajax.groupService();

  /** Emits whether the settings were saved: every answer but "failed" says so. */
  save = (settings: ZoneAlertSettings): Observable<boolean> =>
    this.ajax
      .ajaxPutMethod(`${serverUrl.web}/alert/saveZoneSericeDatas`, settings)
      .pipe(map(reply => typeof reply === 'string' && !/^"?fail/i.test(reply)));

  /** Emits whether the links were deleted. */
  remove(links: readonly ZoneLink[]): Observable<boolean> {
    const company = this.session.company();
    const user = this.session.user();
    const query = address`companyId=${company}&branchId=${company}&userId=${user}&macIp=${'""'}`;
    return this.ajax
      .ajaxDeleteWithBody<{ status?: string }>(`${serverUrl.web}/alert/deleteZoneSericeData?${query}`, removalOf(links))
      .pipe(map(reply => !isFailure(reply) && reply !== '' && reply.status === 'success'));
  }
}
