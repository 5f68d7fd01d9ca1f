import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { deviceCommand } from '../../domain/device-command';
import { isFailure, replyText, says, wentThrough } from '../../domain/reply';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { DeviceLimits, InitialPageRequest } from '../../interfaces/settings';
import { AjaxService } from '../../services/ajax.service';
import { answerOf } from '../../services/answer-of';
import { Preferences } from '../../services/lists/preferences';
import { Session } from '../../services/session';

/** The calls of the general settings. Those that save something resolve to whether it worked. */
@Injectable({ providedIn: 'root' })
export class OverallSettingsApi {
  private readonly ajax = inject(AjaxService);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  /** Emits null after a failure. */
  preference = (key: 'GoogleMapEnable' | 'pushNotificationStatus') => this.preferences.text(key);

  async saveStartPage(initialPage: InitialPageRequest['initialPage']): Promise<boolean> {
    const emailAddress = this.session.user();
    const companyId = this.session.company();
    const request: InitialPageRequest = { emailAddress, companyId, initialPage };
    const reply = await answerOf(this.ajax.ajaxPostMethod(`${serverUrl.web}/user/update/initialpage`, request));
    // servers confirm it in different forms
    return wentThrough(reply) && !/^fail/i.test(replyText(reply));
  }

  /** Saves the choice of map. It applies from the next login. */
  async saveMap(engine: 'OpenLayer' | 'GoogleMap'): Promise<boolean> {
    const url = address`${serverUrl.web}/login/change/mapview?company_id=${this.session.company()}&user_id=${this.session.user()}&maptype=${engine}`;
    return !isFailure(await answerOf(this.ajax.ajaxGetObject(url)));
  }

  limits = (vin: string) =>
    this.ajax.ajaxGet<Partial<DeviceLimits>>(address`${serverUrl.web}/alert/getDataOfConfig/${vin}`);

  /** Sends a value to a vehicle's device. Devices only answer while they are awake. */
  async configure(vehicle: LiveVehicleRecord, command: string, pass?: string): Promise<boolean> {
    const request = deviceCommand(vehicle, command, pass);
    const reply = this.ajax.ajaxPostMethod(`${serverUrl.Admin}/api/device/command`, request, 'slow');
    return says(await answerOf(reply), 'pending', 'Sended');
  }

  /** Stores on the server what was sent to a device. */
  keep(vin: string, name: string, value: string): void {
    this.ajax
      .ajaxPostMethod(`${serverUrl.web}/alert/insertDataOfConfig`, { vin, [name]: `${name}-${value}` })
      .subscribe();
  }
}
