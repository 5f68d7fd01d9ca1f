import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { lookUp } from '../domain/look-up';
import { wentThrough } from '../domain/reply';
import type { GeofenceZone } from '../interfaces/zones';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';
import { type ZoneDraft, zoneRequest } from './geofence-model/draft';

/** The word for each kind of zone in a request that deletes one. */
const DELETED: Readonly<Record<string, string>> = {
  geoFence: 'geozone',
  Circle: 'geozone',
  road: 'road',
  freeForm: 'freeForm',
  landMark: 'landMark',
};

/** Changes the company's zones. Each call emits whether the server did it. */
@Injectable({ providedIn: 'root' })
export class GeofenceApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** Saves a new zone, or a change of `zone`. */
  save(draft: ZoneDraft, zone?: GeofenceZone): Observable<boolean> {
    const who = { user: this.session.user(), company: this.session.company() };
    return this.ajax
      .ajaxPostWithBody<{
        geoStatus?: string;
      }>(`${serverUrl.web}/VehicleController/${zone ? 'edit' : 'add'}GeoFence`, zoneRequest(draft, who, zone))
      .pipe(map(reply => !!reply && ['success', 'persisted'].includes(reply.geoStatus ?? '')));
  }

  delete({ id, type, zone }: GeofenceZone): Observable<boolean> {
    const company = this.session.company();
    return this.ajax
      .ajaxDeleteWithBody(`${serverUrl.web}/VehicleController/deleteGeoFence`, {
        id,
        zoneType: lookUp(DELETED, type),
        companyID: company,
        branchID: company,
        userID: this.session.user(),
        name: zone,
        macIp: '',
      })
      .pipe(map(wentThrough));
  }
}
