import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../environments/environment';
import { address } from './domain/address';
import type { LiveVehicleRecord } from './interfaces/live';
import { AjaxService } from './services/ajax.service';

/** "refused" if there is none. */
type Answer<T> = Observable<T | 'refused' | 'away'>;

const read = <T>(reply: T | '' | null | undefined) => (reply === null ? 'away' : reply || 'refused');

/** The calls for a share link. */
@Injectable({ providedIn: 'root' })
export class ShareLinkApi {
  private readonly ajax = inject(AjaxService);

  /** The long link that belongs to a short id. */
  full = (id: string): Answer<{ fullURL?: string }> =>
    this.ajax.ajaxGet<{ fullURL?: string }>(address`${serverUrl.web}/device/trackGetFullApi/${id}`).pipe(map(read));

  /** "expired" if the server no longer accepts the link's token: the user has already been told. */
  vehicle = (company: string, vin: string): Answer<LiveVehicleRecord | 'expired'> =>
    this.ajax
      .ajaxGet<LiveVehicleRecord>(address`${serverUrl.web}/device/live/json/${company}/assets/${vin}`)
      .pipe(map(reply => (reply === undefined ? 'expired' : read(reply))));
}
