/*
 * Reads the list of sent messages, sends a new one, and fetches the route names and trip types to
 * choose from. The company id is read from the session at each call, and serves as the branch id
 * too where one is sent.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { settings } from '../../../environments/settings';
import { address } from '../../domain/address';
import { rowsOf, textsOf } from '../../domain/reply';
import type { BroadcastSmsRow } from '../../interfaces/school';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';

export interface Broadcast {
  /** The name of a route, or "All" for all routes. */
  routeName: string;
  tripType: string;
  message: string;
}

/** Text messages to parents. The server sends them and keeps a list of them. */
@Injectable({ providedIn: 'root' })
export class BroadcastApi {
  private readonly ajax = inject(AjaxService);
  private readonly company = inject(Session).company;

  /**
   * An arrow function, since the list page passes it on without its object. A plain method would
   * lose "this" there. The same holds for routes, which the form hands to load.
   */
  log = (): Observable<BroadcastSmsRow[] | null> =>
    this.ajax
      .ajaxGet<BroadcastSmsRow[]>(
        address`${serverUrl.web}/report/getbrodcastSms?companyId=${this.company()}&branchId=${this.company()}`,
      )
      .pipe(map(rowsOf));

  /** Emits whether the server sends it. */
  send({ routeName, message, tripType }: Broadcast): Observable<boolean> {
    const company = this.company();
    // Only the exact reply "Success" gives true. Other text gives false, while a failed request is
    // not caught here.
    return this.ajax
      .ajaxPostWithString(`${serverUrl.web}/report/broadcastsms`, {
        companyId: company,
        branchId: company,
        LYCSMSGadget: '',
        'Route Alert': '',
        'LYC Alert': '',
        routeName,
        message,
        tripType,
        toMobile: settings.broadcastNumber ?? '',
      })
      .pipe(map(reply => reply === 'Success'));
  }

  routes = () => this.texts(address`/routetrip/getRoutename?compId=${this.company()}&branchId=${this.company()}`);
  tripTypes = () => this.texts(address`/student/getPreferences?key=Triptype&companyId=${this.company()}`);

  /**
   * Stands after its two users, which is fine: they read it only when they are called.
   */
  private texts = (path: string) => this.ajax.ajaxGetPerference<string[]>(serverUrl.web + path).pipe(map(textsOf));
}
