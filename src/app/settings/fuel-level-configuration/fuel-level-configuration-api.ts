/*
 * Posts a vehicle's tank measures to the server and reduces the reply to a yes or no.
 */
import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import { wentThrough } from '../../domain/reply';
import type { FuelTankData } from '../../interfaces/settings';
import { AjaxService } from '../../services/ajax.service';
import { answerOf } from '../../services/answer-of';

@Injectable({ providedIn: 'root' })
export class FuelLevelConfigurationApi {
  private readonly ajax = inject(AjaxService);

  /** Resolves to whether the server accepted it. */
  async save(vin: string, tank: FuelTankData): Promise<boolean> {
    // The measures travel as JSON text inside the request, not as a nested object.
    const request = { Vin: vin, AssetData: JSON.stringify(tank) };
    const reply = this.ajax.ajaxPostMethod(`${serverUrl.web}/sensor/updateAssetValue`, request);
    return wentThrough(await answerOf(reply));
  }
}
