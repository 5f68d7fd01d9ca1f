import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../environments/environment';
import { address } from './domain/address';
import type { LiveVehicleRecord } from './interfaces/live';
import { AjaxService } from './services/ajax.service';

/** The calls for a share link. They emit null if the server could not be reached. */
@Injectable({ providedIn: 'root' })
export class ShareLinkApi {
  private readonly ajax = inject(AjaxService);

  /** The long link that belongs to a short id. */
  full = (id: string) =>
    this.ajax.ajaxGet<{ fullURL?: string }>(address`${serverUrl.web}/device/trackGetFullApi/${id}`);

  vehicle = (company: string, vin: string) =>
    this.ajax.ajaxGet<LiveVehicleRecord>(address`${serverUrl.web}/device/live/json/${company}/assets/${vin}`);
}
