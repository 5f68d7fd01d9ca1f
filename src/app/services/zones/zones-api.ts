import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, rowsOf } from '../../domain/reply';
import type {
  GeofenceZone,
  GeozoneCatalogue,
  ZoneAssociationRequest,
  ZoneAssociationRow,
} from '../../interfaces/zones';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** The company's zones, and the vehicles linked to them. Emits null if the server did not answer. */
@Injectable({ providedIn: 'root' })
export class ZonesApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** The zones with their shapes, group by group. */
  catalogue(): Observable<GeozoneCatalogue | null> {
    const url = address`${serverUrl.web}/Alert/GeozoneDatas?data=${this.session.company()}`;
    return this.ajax.ajaxGetJson<GeozoneCatalogue>(url).pipe(map(found => (isFailure(found) ? null : found)));
  }

  /** Which vehicle is linked to which zone: only links that this user has made. */
  links(): Observable<ZoneAssociationRow[] | null> {
    const url = address`${serverUrl.web}/alert/AssociateZone/${this.session.user()}`;
    return this.ajax.ajaxGetJson<ZoneAssociationRow[]>(url).pipe(map(rowsOf<ZoneAssociationRow>));
  }

  /** The zones with all their details. A zone has a row for each vehicle. */
  list(): Observable<GeofenceZone[] | null> {
    const company = this.session.company();
    const query = { companyID: company, branchID: company, userID: this.session.user(), area: 'Freeformgeo' };
    return this.ajax
      .ajaxPostWithBody<GeofenceZone[]>(`${serverUrl.web}/VehicleController/getGeoFence`, query)
      .pipe(map(rowsOf<GeofenceZone>));
  }

  /** Links a vehicle to zones, or ends that, as each zone's `Status` says. Emits whether it worked. */
  associate(
    vin: string,
    geoIds: ZoneAssociationRequest['geoIds'],
    operation: ZoneAssociationRequest['operation'] = 'association',
  ): Observable<boolean> {
    const request: ZoneAssociationRequest = { vin, geoIds, operation };
    return this.ajax
      .ajaxPostWithString(`${serverUrl.web}/zone/geozone/vehicle/associate`, request)
      .pipe(map(reply => reply === 'success'));
  }
}
