import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { localDay } from '../../domain/time';
import { CommonService } from '../../services/common.service';
import { Files } from '../../services/platform/files';
import { Device } from '../../services/platform/platform';
import { Texts } from '../../services/texts';
import { LoadedTrack } from './loaded-track';
import { TrackApi } from './track-api';

/** Hands the route to the user as a KML file. */
@Injectable()
export class RouteFile {
  private readonly api = inject(TrackApi);
  private readonly common = inject(CommonService);
  private readonly files = inject(Files);
  private readonly loaded = inject(LoadedTrack);
  private readonly native = inject(Device).native;
  private readonly texts = inject(Texts);

  async downloadKML(): Promise<void> {
    const [vehicle, period, searched] = [this.loaded.vehicle(), this.loaded.period(), this.loaded.searched()];
    if (!vehicle || !period || !searched) return;
    const kml = await firstValueFrom(this.api.kml(vehicle, period), { defaultValue: null });
    if (kml === null) return this.failed('The route did not load');
    if (!kml) return this.common.presentToast('your data is empty, unable to download empty data.');

    const name = [
      'KML',
      this.texts.splitNameArabic(vehicle.plateNo),
      localDay(period.from),
      localDay(searched.to),
    ].join('_');
    const place = await this.files.save(`${name}.kml`, new Blob([kml], { type: 'text/kml;charset=utf-8' }));
    if (!place) return this.failed('The file could not be saved');
    // a browser shows its downloads itself
    if (this.native) await this.common.presentToast(`${this.texts.t('Saved as')} \u2066${place}\u2069`);
  }

  private async failed(reason: string) {
    const { t } = this.texts;
    const answer = await this.common.ask({ header: t('Warning'), message: t(reason), buttons: ['Cancel', 'Retry'] });
    if (answer === 'Retry') await this.downloadKML();
  }
}
