import { inject, Injectable } from '@angular/core';
import type { ZoneAssociationRequest } from '../interfaces/zones';
import { answerOf } from '../services/answer-of';
import { CommonService } from '../services/common.service';
import { oneAtATime } from '../services/one-at-a-time';
import { Texts } from '../services/texts';
import { ZonesApi } from '../services/zones/zones-api';

/** Links vehicles to zones, and tells what became of it. */
@Injectable({ providedIn: 'root' })
export class ZoneLinker {
  private readonly api = inject(ZonesApi);
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  private readonly once = oneAtATime();

  /** Answers whether it is done. `done` and `refused` are text keys. */
  async change(request: ZoneAssociationRequest, done: string, refused: string): Promise<boolean> {
    const answer = this.api.associate(request.vin, request.geoIds, request.operation);
    const changed = await this.once(() => answerOf(answer));
    if (changed == null) return false; // a second press, or the session has ended meanwhile
    const { t } = this.texts;
    if (changed) void this.common.presentToast(done);
    else void this.common.presentAlert(t('Error'), t(refused));
    return changed;
  }

  /** Takes one vehicle out of a zone. */
  remove = (vin: string, zone: number | string) =>
    this.change(
      { vin, geoIds: [zone], operation: 'disassociation' },
      'Your vehicle disassociated successfully',
      'Vehicle not deleted',
    );
}
