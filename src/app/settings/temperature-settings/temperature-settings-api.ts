import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { parsed, replyText, textsOf } from '../../domain/reply';
import type { TemperatureUpdateRequest } from '../../interfaces/settings';
import { AjaxService } from '../../services/ajax.service';
import { answerOf } from '../../services/answer-of';
import { Session } from '../../services/session';

@Injectable({ providedIn: 'root' })
export class TemperatureSettingsApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** The vehicle's sensors, as one text. */
  sensors = (vin: string) =>
    this.ajax.ajaxGetWithString(address`${serverUrl.web}/device/vehicletemp?vin=${vin}`, 'slow');

  /** The serial numbers of the sensor devices that can be used for this vehicle. */
  serials = (vin: string) =>
    this.ajax
      .ajaxGet<string[]>(address`${serverUrl.web}/simcard/temperature/serials?vin=${vin}`)
      .pipe(map(list => textsOf(list) ?? []));

  /** Resolves to whether the server accepted them. */
  async save(tempVal: TemperatureUpdateRequest['tempVal'], vin: string): Promise<boolean> {
    const companyId = this.session.company();
    const userId = this.session.user();
    const request: TemperatureUpdateRequest = { companyId, userId, tempVal, vin };
    const reply = this.ajax.ajaxPostWithString(`${serverUrl.web}/simcard/updatetemp`, request);
    const answer = await answerOf(reply);
    return typeof answer === 'string' && /^(c|success)$/i.test(answer.trim());
  }

  /** Removes a sensor's device from its vehicle. The answer is JSON inside a JSON text. */
  async remove(vin: string, io: number): Promise<string> {
    const reply = this.ajax.ajaxPostWithBody<string>(`${serverUrl.web}/simcard/remove/io`, { vin, io });
    const answer = await answerOf(reply);
    return replyText(typeof answer === 'string' ? parsed<object>(answer, {}) : answer);
  }
}
