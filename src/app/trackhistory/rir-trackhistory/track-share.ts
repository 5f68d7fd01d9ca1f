import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { app } from '../../../environments/environment';
import { localStamp } from '../../domain/time';
import { CommonService } from '../../services/common.service';
import { Sharing } from '../../services/platform/sharing';
import { PAGE, Session } from '../../services/session';
import { EditionOrigin, SHARE_LINK } from '../../services/shell/edition-origin';
import type { StopSegmentCard } from './legs';
import { LoadedTrack } from './loaded-track';
import type { TrackPeriod } from './periods';
import { TrackApi } from './track-api';

const moment = (time: Date) => localStamp(time).replace(' ', 'T');
const written = ({ from, to }: TrackPeriod) => `${moment(from)}#${moment(to)}`;

/** Points of the same second belong to the leg. */
const legPeriod = ({ startTime, endTime }: StopSegmentCard): TrackPeriod => ({
  from: new Date(+startTime - 1000),
  to: new Date(+endTime - 1000),
});

/** Copies links that show the track, or one leg of it, to people without a login. */
@Injectable()
export class TrackShare {
  private readonly api = inject(TrackApi);
  private readonly common = inject(CommonService);
  private readonly loaded = inject(LoadedTrack);
  private readonly origin = inject(EditionOrigin);
  private readonly page = inject(PAGE);
  private readonly session = inject(Session);
  private readonly sharing = inject(Sharing);

  async copy(leg?: StopSegmentCard) {
    if (this.common.isLoading) return; // ignores further taps while a link is being made
    const track = this.loaded.track();
    if (!track?.points.length) return this.common.presentAlert('No data', 'Data not available');
    // browsers only copy right after a click: the clipboard gets a promise, and the link follows
    const copying = this.sharing.copy(this.link(track.vin, leg ? legPeriod(leg) : track, leg?.color));
    const copied = await this.common.waitFor(copying);
    return this.common.presentToast(copied ? 'Url copied.' : 'Url not generated.');
  }

  private async link(vin: string, period: TrackPeriod, color?: string): Promise<string> {
    const site = this.origin.shareSite();
    if (!site) throw new Error('No site for a link');
    const token = await firstValueFrom(this.api.viewToken(await this.session.password()));
    if (!token) throw new Error('No token for a link');
    const fields = [vin, written(period), app.entryPoint, this.session.company(), token, ...(color ? [color] : [])];
    const id = await firstValueFrom(this.api.shorten([`${this.page.origin}/#/trackhistory`, ...fields].join('/')));
    if (!id) throw new Error('No short link');
    return `${site}/${SHARE_LINK}${id}`;
  }
}
