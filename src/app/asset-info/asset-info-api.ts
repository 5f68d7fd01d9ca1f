/*
 * Fetches the tracking device of one vehicle with a GET to the web server; `vin` goes into the
 * query through the `address` template tag.
 */
import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import type { DeviceDetails } from '../interfaces/vehicle';
import { AjaxService } from '../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class AssetInfoApi {
  private readonly ajax = inject(AjaxService);

  /** The tracking device in a vehicle. */
  device = (vin: string) => this.ajax.ajaxGet<DeviceDetails>(address`${serverUrl.web}/site/mobilealerts?vin=${vin}`);
}
