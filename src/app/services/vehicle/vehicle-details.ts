import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import type { DeviceDetails, VehicleInformation } from '../../interfaces/vehicle';
import { AjaxService } from '../ajax.service';

/** Details with labels of their own: inspections that run out. */
const EXPIRY = { 'TUV-ExpriyDate': 'TUV Expiry Date', 'AVP-ExpriyDate': 'AVP Expiry Date' };
const NONE = '---';

export const isExpiry = (name: string) => Object.hasOwn(EXPIRY, name);
/** The labels of the inspections that a vehicle has, as text keys, with their dates. */
export const expiryDates = (details: VehicleInformation) =>
  Object.entries(EXPIRY).flatMap(([name, label]) =>
    details[name] && details[name] !== NONE ? [{ label, date: details[name] }] : [],
  );

/** What is registered about a vehicle and the tracking device in it. */
@Injectable({ providedIn: 'root' })
export class VehicleDetails {
  private readonly ajax = inject(AjaxService);
  of = (vin: string) => this.ajax.ajaxGet<VehicleInformation>(address`${serverUrl.web}/site/vehicleInfo?vin=${vin}`);
  device = (vin: string) => this.ajax.ajaxGet<DeviceDetails>(address`${serverUrl.web}/site/mobilealerts?vin=${vin}`);
}
