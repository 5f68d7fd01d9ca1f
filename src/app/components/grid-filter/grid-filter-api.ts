import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';

@Injectable({ providedIn: 'root' })
export class GridFilterApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** The names of each vehicle's fleet managers, joined by ",", by the vehicle's id. */
  associations = () => this.ask<Record<string, string>>('/user/vehicleAssociatedFleetmanagers');
  managers = () => this.ask<string[]>('/user/fleetmanagers');

  /** The vehicles of each fleet manager, by their ids. */
  vehiclesOfManagers = () =>
    this.ajax.ajaxGet<Record<string, string[]>>(
      address`${serverUrl.web}/device/filtervin?compId=${this.session.company()}`,
    );

  private ask<T>(path: string) {
    const company = this.session.company();
    return this.ajax.ajaxGet<T>(serverUrl.web + path + address`?companyId=${company}&branchId=${company}`);
  }
}
