import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { isFailure } from '../../domain/reply';
import { AjaxService } from '../ajax.service';
import { CommonService } from '../common.service';
import { Session } from '../session';

/** The server puts the ids into quotes: an id with these characters could end its text early. */
const UNSAFE = /['\\]/;

/** Call it after changes to alert rules or zones: only then does the server's admin tier read them again. */
@Injectable({ providedIn: 'root' })
export class CacheRefresh {
  private readonly ajax = inject(AjaxService);
  private readonly common = inject(CommonService);
  private readonly session = inject(Session);

  /** The rules of these vehicles. Returns at once. A failure shows a toast, unless `quiet`. */
  vehicles(vins: readonly string[], { quiet = false } = {}): void {
    const safe = vins.filter(vin => !UNSAFE.test(vin));
    const failed = () => {
      if (!quiet) void this.common.presentToast('failed');
    };
    if (safe.length < vins.length) failed();
    if (!safe.length) return;
    this.rules({
      method: 'alertconfigCacheByMultiVins',
      companyId: this.session.company(),
      multivin: true,
      userId: this.session.user(),
      vin: safe.map(vin => `'${vin}'`).join(','),
    }).subscribe(reply => {
      if (isFailure(reply)) failed();
    });
  }

  /** The rules of one vehicle. Emits whether it worked. */
  vehicle = (vin: string): Observable<boolean> =>
    this.rules({ vin, method: 'alertconfigCache' }).pipe(map(reply => reply === 'Done'));

  /** The rules of the whole company. */
  company = (): Observable<boolean> =>
    this.rules({
      vin: '',
      method: 'alertconfigCompanyCache',
      companyId: this.session.company(),
      userId: this.session.user(),
    }).pipe(map(reply => reply === 'Done'));

  /** The zones of these vehicles. */
  zones(vins: readonly string[]): void {
    if (vins.length)
      this.ajax.ajaxPostWithString(`${serverUrl.Admin}/api/alerts/geoconfig`, { vins: vins.join(',') }).subscribe();
  }

  private rules = (request: object) => this.ajax.ajaxPostWithString(`${serverUrl.Admin}/api/alerts/config`, request);
}
