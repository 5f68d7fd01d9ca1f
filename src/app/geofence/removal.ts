import { inject, Injectable } from '@angular/core';
import type { GeofenceZone } from '../interfaces/zones';
import { answerOf, readingOf } from '../services/answer-of';
import { CommonService } from '../services/common.service';
import { oneAtATime } from '../services/one-at-a-time';
import { Texts } from '../services/texts';
import { ZonesApi } from '../services/zones/zones-api';
import { GeofenceApi } from './geofence-api';
import { isLinked, keyOf, zoneEntries } from './zone-entries';

/** Deletes a zone, unless vehicles are linked to it. */
@Injectable({ providedIn: 'root' })
export class ZoneRemoval {
  private readonly api = inject(GeofenceApi);
  private readonly zones = inject(ZonesApi);
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  private readonly once = oneAtATime();

  /**
   * Asks the user, then deletes the zone. Resolves to whether the list may have changed: even if the server's answer was
   * lost, the zone may be gone.
   */
  async remove(zone: GeofenceZone): Promise<boolean> {
    return !!(await this.once(() => this.settle(zone)));
  }

  private async settle(zone: GeofenceZone): Promise<boolean> {
    const { t, n, counted } = this.texts;
    const later = () => void this.common.presentToast('Please try after some time');
    // read again what is linked: the last vehicle may have left the zone a moment ago
    const asked = Promise.all([readingOf(() => this.zones.links()), readingOf(() => this.zones.list())]);
    const [links, rows] = await this.common.waitFor(asked);
    if (!links || !rows) {
      later();
      return false;
    }
    const entry = zoneEntries(rows).find(({ key }) => key === keyOf(zone));
    if (!entry) {
      void this.common.presentToast('Somebody has deleted or changed this meanwhile. Open it again.');
      return true;
    }
    if (isLinked(zone, links)) {
      void this.common.presentAlert(t('Error'), t('Please disassociate vehicles to delete zone'));
      return false;
    }
    const header = t('Delete');
    const sure = t('Are you sure you want to delete this zone');
    // colleagues have linked these: the zone takes their links and alerts with it
    const others = entry.rows.length;
    const message = others
      ? `${n(others)} ${counted('vehicles', others)} ${counted('are linked to it', others)}. ${sure}`
      : sure;
    const answer = await this.common.ask({ header, subHeader: zone.zone, message, buttons: ['Cancel', 'Ok'] });
    if (answer !== 'Ok') return false;
    const gone = await this.common.waitFor(answerOf(this.api.delete(zone)));
    if (gone) void this.common.presentToast('Your zone deleted successfully');
    else later();
    return true;
  }
}
