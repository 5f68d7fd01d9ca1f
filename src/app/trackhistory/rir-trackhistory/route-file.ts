/*
 * Fetches the route of the loaded vehicle and period, names a file after the plate and the days,
 * and saves it. Control passes from the public function to a step that keeps the busy state and
 * offers a retry, and from there to the step that does the work. That last step answers with a
 * text if another try makes sense, and with undefined if the file is saved or there is nothing to
 * save.
 */
import { inject, Injectable, signal } from '@angular/core';
import { localDay } from '../../domain/time';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { once } from '../../services/export/once';
import { Files } from '../../services/platform/files';
import { AppPlatform } from '../../services/platform/platform';
import { Texts } from '../../services/texts';
import { LoadedTrack } from './loaded-track';
import { TrackApi } from './track-api';

/** Saves the route as a KML file. */
@Injectable()
export class RouteFile {
  private readonly api = inject(TrackApi);
  private readonly common = inject(CommonService);
  private readonly files = inject(Files);
  private readonly loaded = inject(LoadedTrack);
  private readonly native = inject(AppPlatform).native;
  private readonly texts = inject(Texts);

  private readonly saving = signal(false);
  /** Whether a file is being made. */
  readonly busy = this.saving.asReadonly();

  /** Saves the file. Further taps meanwhile make no second one. */
  downloadKML = () => once({ kml: this.loaded.vehicle()?.vin, ...this.loaded.period() }, () => this.make());

  private async make(): Promise<void> {
    this.saving.set(true);
    // The flag falls even if saving throws, and before the question appears, so nothing looks busy
    // while the user decides.
    const reason = await this.save().finally(() => this.saving.set(false));
    if (!reason) return;
    const { t } = this.texts;
    const answer = await this.common.ask({ header: t('Warning'), message: t(reason), buttons: ['Cancel', 'Retry'] });
    // Awaited, so that the promise given to `once` settles only after the last retry, not after
    // the first failure.
    if (answer === 'Retry') await this.make();
  }

  /** Resolves to the reason if there is no file. */
  private async save(): Promise<string | undefined> {
    const vehicle = this.loaded.vehicle();
    const period = this.loaded.period();
    const searched = this.loaded.searched();
    // Ends without a question or a toast: as long as one of the three is missing, there is nothing
    // to ask the server for.
    if (!vehicle || !period || !searched) return undefined;
    const kml = await answerOf(this.api.kml(vehicle, period));
    // Null has to be tested before the empty text, because `!kml` is true for both. A failed
    // request leads to the retry question, an empty route only to a toast.
    if (kml === null) return 'The route did not load';
    if (!kml) {
      void this.common.presentToast('your data is empty, unable to download empty data.');
      return undefined;
    }
    const name = [
      'KML',
      this.texts.splitNameArabic(this.loaded.plateNo()),
      localDay(period.from),
      localDay(searched.to),
    ].join('_');
    // The place returned here ends up in the toast between U+2066 and U+2069. These keep a path in
    // left-to-right order within Arabic text.
    const place = await this.files.save(`${name}.kml`, new Blob([kml], { type: 'text/kml;charset=utf-8' }));
    if (!place) return 'The file could not be saved';
    // only on a phone: browsers show their downloads themselves
    if (this.native) void this.common.presentToast(`${this.texts.t('Saved as')} \u2066${place}\u2069`);
    return undefined;
  }
}
