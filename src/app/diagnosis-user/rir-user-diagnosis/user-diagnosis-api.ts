import { inject, Injectable } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { lookUp } from '../../domain/look-up';
import { isFailure, isRecord, says } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { AlarmTestPushRequest, DeviceState, DiagnosisPreference } from '../../interfaces/diagnostics';
import { AjaxService } from '../../services/ajax.service';
import { Preferences } from '../../services/lists/preferences';
import { Session } from '../../services/session';
import { VehicleDetails } from '../../services/vehicle/vehicle-details';

@Injectable({ providedIn: 'root' })
export class UserDiagnosisApi {
  private readonly ajax = inject(AjaxService);
  private readonly details = inject(VehicleDetails);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  preference = () => this.preferences.table<DiagnosisPreference[string]>('diagnosisNames');

  /** How the device in a vehicle is doing. */
  state = (vin: string) =>
    this.ajax
      .ajaxGet<DeviceState>(address`${serverUrl.Admin}/api/diagnosis/${this.session.company()}/${vin}`)
      .pipe(map(reply => (isRecord(reply) && !isFailure(reply) ? (reply as DeviceState) : null)));

  /**
   * The question that the vehicle's device understands, and the number of its SIM card. Both are empty if there is
   * none.
   */
  question = (vin: string) =>
    forkJoin([this.preference(), this.details.device(vin)]).pipe(
      map(([preference, device]) => {
        const { manufacture, model, simNo } = device || {};
        return { text: textOf(lookUp(preference, `${manufacture}_${model}`)), simNo: textOf(simNo) };
      }),
    );

  /** Has the server send the user a test alarm about a vehicle. Emits whether it was sent. */
  testAlarm(vin: string) {
    const request: AlarmTestPushRequest = {
      companyId: this.session.company(),
      userId: this.session.user(),
      description: 'Alert Type : AntiTheft',
      vin,
    };
    return this.ajax
      .ajaxGetWithString(address`${serverUrl.Admin}/api/PushNotification/${JSON.stringify(request)}`)
      .pipe(map(reply => says(reply, 'send')));
  }
}
