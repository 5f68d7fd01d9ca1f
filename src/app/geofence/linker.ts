import { inject, Injectable } from '@angular/core';
import type { ZoneAssociationRequest } from '../interfaces/zones';
import { answerOf } from '../services/answer-of';
import { CommonService } from '../services/common.service';
import { oneAtATime } from '../services/one-at-a-time';
import { Texts } from '../services/texts';
import { ZonesApi } from '../services/zones/zones-api';

/** Links vehicles to zones, and shows a toast with the result. */
@Injectable({ providedIn: 'root' })
export class ZoneLinker {
  private readonly api = inject(ZonesApi);
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  private readonly once = oneAtATime();

  /**
   * Resolves to whether it worked. `done` and `refused` are the toasts' text keys. Does nothing while a call for
   * another click is running.
   */
  async change(request: ZoneAssociationRequest, done: string, refused: string): Promise<boolean> {
    return !!(await this.once(() => this.send(request, done, refused)));
  }

  private async send({ vin, geoIds, operation }: ZoneAssociationRequest, done: string, refused: string) {
    const changed = await answerOf(this.api.associate(vin, geoIds, operation), 'signed out');
    if (changed === 'signed out') return false;
    const { t } = this.texts;
    if (changed) void this.common.presentToast(done);
    else void this.common.presentAlert(t('Error'), t(refused));
    return changed;
  }

  /** Removes a vehicle from a zone. */
  remove = (vin: string, zone: number | string) =>
    this.change(
      { vin, geoIds: [zone], operation: 'disassociation' },
      'Your vehicle disassociated successfully',
      'Vehicle not deleted',
    );
}
