import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { AjaxService } from '../ajax.service';
import { CommonService } from '../common.service';
import { Session } from '../session';

/** Such an id could end the list that the server makes of them. */
const UNSAFE = /['\\]/;

/** Has the admin tier read alert rules and zones again, after somebody has changed them. */
@Injectable({ providedIn: 'root' })
export class CacheRefresh {
  private readonly ajax = inject(AjaxService);
  private readonly common = inject(CommonService);
  private readonly session = inject(Session);

  /** The rules of these vehicles. Nobody waits for it; a failure is told, unless something greater has succeeded. */
  vehicles(vins: readonly string[], { quiet = false } = {}): void {
    const safe = vins.filter(vin => !UNSAFE.test(vin));
    const failed = () => quiet || void this.common.presentToast('failed');
    if (safe.length < vins.length) failed();
    if (!safe.length) return;
    this.rules({
      method: 'alertconfigCacheByMultiVins',
      companyId: this.session.company(),
      multivin: true,
      userId: this.session.user(),
      vin: safe.map(vin => `'${vin}'`).join(','),
    }).subscribe(reply => reply ?? failed());
  }

  /** The rules of one vehicle; answers whether the admin tier has them. */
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
