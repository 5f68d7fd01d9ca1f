import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { parsed, replyText } from '../../domain/reply';
import { AjaxService } from '../../services/ajax.service';
import { DealerDevices } from '../../services/dealer/dealer-devices';

/** What a dealer can change about a customer's device. */
@Injectable({ providedIn: 'root' })
export class AssetApi {
  private readonly ajax = inject(AjaxService);
  private readonly lists = inject(DealerDevices);

  /** Starts or suspends a vehicle's service. Emits its new state; null if the server did not confirm one. */
  subscribe = (vin: string, subscribe: 'true' | 'false'): Observable<'Subscribed' | 'Unsubscribed' | null> =>
    this.ajax
      .ajaxPostMethod<{ status?: unknown }>(`${serverUrl.web}/global/getSuspendedVehicle`, { vin, subscribe })
      .pipe(
        map(({ status }) => (status === 'Subscribed' || status === 'Unsubscribed' ? status : null)),
        tap(status => {
          if (status === 'Subscribed') this.lists.change({ vin }, { subscribe: 'true' });
          if (status === 'Unsubscribed') this.lists.change({ vin }, { subscribe: 'false' });
        }),
      );

  /** Whether this is the customer's password. */
  checkPassword = (company: string, pass: string): Observable<'right' | 'wrong' | 'away'> =>
    this.ajax.ajaxGetWithString(address`${serverUrl.web}/global/validate/pass?companyId=${company}&pass=${pass}`).pipe(
      map(reply => {
        if (!reply) return 'away';
        return parsed<{ message?: string }>(reply, {}).message === 'Available' ? 'right' : 'wrong';
      }),
    );

  remove = (imei: string): Observable<boolean> =>
    this.ajax.ajaxDeleteWithString(address`${serverUrl.web}/global/delete/imei?imeiNo=${imei}`).pipe(
      map(reply => replyText(reply) === 'success'),
      tap(done => {
        if (done) this.lists.remove({ imei });
      }),
    );
}
