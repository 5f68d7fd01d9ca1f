import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { deviceCommand } from '../../domain/device-command';
import { isFailure, says } from '../../domain/reply';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { DeviceLimits, InitialPageRequest } from '../../interfaces/settings';
import { AjaxService } from '../../services/ajax.service';
import { answerOf } from '../../services/answer-of';
import { Preferences } from '../../services/lists/preferences';
import { Session } from '../../services/session';

/** What the general settings ask the server and the devices for. Each saving call answers whether it worked. */
@Injectable({ providedIn: 'root' })
export class OverallSettingsApi {
  private readonly ajax = inject(AjaxService);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  /** Null after a failure. */
  preference = (key: 'GoogleMapEnable' | 'pushNotificationStatus') => this.preferences.text(key);

  async saveStartPage(initialPage: InitialPageRequest['initialPage']): Promise<boolean> {
    const emailAddress = this.session.user();
    const companyId = this.session.company();
    const request: InitialPageRequest = { emailAddress, companyId, initialPage };
    const reply = this.ajax.ajaxPostMethod(`${serverUrl.web}/user/update/initialpage`, request);
    return says(await answerOf(reply), 'success');
  }

  /** It counts from the next login on. */
  async saveMap(engine: 'OpenLayer' | 'GoogleMap'): Promise<boolean> {
    const url = address`${serverUrl.web}/login/change/mapview?company_id=${this.session.company()}&user_id=${this.session.user()}&maptype=${engine}`;
    return !isFailure(await answerOf(this.ajax.ajaxGetObject(url)));
  }

  limits = (vin: string) =>
    this.ajax.ajaxGet<Partial<DeviceLimits>>(address`${serverUrl.web}/alert/getDataOfConfig/${vin}`);

  /** Has a vehicle's device take over a value. Devices answer when they are awake. */
  async configure(vehicle: LiveVehicleRecord, command: string, pass?: string): Promise<boolean> {
    const request = deviceCommand(vehicle, command, pass);
    const reply = this.ajax.ajaxPostMethod(`${serverUrl.Admin}/api/device/command`, request, 'slow');
    return says(await answerOf(reply), 'pending', 'Sended');
  }

  /** Has the server remember what a device was given. */
  keep(vin: string, name: string, value: string): void {
    this.ajax
      .ajaxPostMethod(`${serverUrl.web}/alert/insertDataOfConfig`, { vin, [name]: `${name}-${value}` })
      .subscribe();
  }
}
