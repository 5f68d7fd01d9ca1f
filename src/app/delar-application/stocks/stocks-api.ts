import { inject, Injectable } from '@angular/core';
import { from, map, mergeMap, type Observable, tap, toArray } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { replyText, rowsOf } from '../../domain/reply';
import type { DealerDeviceRecord } from '../../interfaces/dealer';
import type { DealerListRecord, StockTransferRequest } from '../../interfaces/dealer-stock';
import { AjaxService } from '../../services/ajax.service';
import { DealerDevices } from '../../services/dealer/dealer-devices';
import { Dealer } from '../../services/sessions/dealer';

/** "Assign" gives devices to another dealer, "Revoke" takes them back. */
export type StockMove = 'Assign' | 'Revoke';

/**
 * Browsers run six calls to a server at a time. They refuse thousands of waiting ones, and the page would freeze
 * meanwhile.
 */
const AT_ONCE = 6;

@Injectable({ providedIn: 'root' })
export class StocksApi {
  private readonly ajax = inject(AjaxService);
  private readonly lists = inject(DealerDevices);
  private readonly suffix = inject(Dealer).suffix;

  devices(type: StockMove): Observable<DealerDeviceRecord[] | null> {
    const asked = { suffix: this.suffix(), mode: type === 'Assign' ? 'stock' : 'revoke' };
    return this.ajax.ajaxPostWithBody<DealerDeviceRecord[]>(`${serverUrl.web}/global/getImeiNoDetails`, asked).pipe(
      map(rowsOf),
      tap(devices => {
        if (devices && type === 'Assign') this.lists.takeStock(devices);
      }),
    );
  }

  dealers = (): Observable<DealerListRecord[] | null> =>
    this.ajax
      .ajaxGet<DealerListRecord[]>(address`${serverUrl.web}/global/getdealerlist?suffix=${this.suffix()}`)
      .pipe(map(rowsOf));
  /** Whether there is a dealer with this name. */
  hasDealer = (name: string): Observable<'yes' | 'no' | 'away'> =>
    this.dealers().pipe(
      map(dealers => {
        if (!dealers) return 'away';
        return dealers.some(dealer => dealer.name === name) ? 'yes' : 'no';
      }),
    );

  /** Gives devices to another dealer. Emits the server's answer, which is "updated" if it worked. */
  assign = (toDelar: string, imeiNo: readonly string[]): Observable<string> =>
    this.send({ fromDelar: this.suffix(), toDelar, imeiNo });

  /** Takes devices back to the dealer's own stock. Emits the server's answer for each device. */
  revoke = (devices: readonly DealerDeviceRecord[]): Observable<string[]> =>
    from(devices).pipe(
      mergeMap(device => {
        const { imei, currentAgency: fromDelar = '', previousAgency: toDelar = '' } = device;
        const back = { ...device, currentAgency: toDelar, previousAgency: fromDelar };
        return this.send({ fromDelar, toDelar, imeiNo: [imei] }).pipe(map(said => ({ said, back })));
      }, AT_ONCE),
      toArray(),
      tap(answers => this.lists.addToStock(answers.flatMap(({ said, back }) => (said === 'updated' ? back : [])))),
      map(answers => answers.map(({ said }) => said)),
    );

  private send = (request: StockTransferRequest) =>
    this.ajax.ajaxPostMethod(`${serverUrl.web}/simcard/update/asset/manager`, request).pipe(map(replyText));
}
