import { inject, Injectable } from '@angular/core';
import { from, map, mergeMap, type Observable, tap, toArray } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { type Presence, presenceIn, type Result, rowsOf, says } from '../../domain/reply';
import { textOf } from '../../domain/text';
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

/** Some servers send the dealers' ids as numbers, but transfers name them as texts. */
const withTexts = (device: DealerDeviceRecord): DealerDeviceRecord => ({
  ...device,
  currentAgency: textOf(device.currentAgency),
  previousAgency: textOf(device.previousAgency),
});

@Injectable({ providedIn: 'root' })
export class StocksApi {
  private readonly ajax = inject(AjaxService);
  private readonly lists = inject(DealerDevices);
  private readonly suffix = inject(Dealer).suffix;

  devices(type: StockMove): Observable<DealerDeviceRecord[] | null> {
    const asked = { suffix: this.suffix(), mode: type === 'Assign' ? 'stock' : 'revoke' };
    return this.ajax.ajaxPostWithBody<DealerDeviceRecord[]>(`${serverUrl.web}/global/getImeiNoDetails`, asked).pipe(
      map(rowsOf),
      map(devices => devices?.map(withTexts) ?? null),
      tap(devices => {
        if (devices && type === 'Assign') this.lists.takeStock(devices);
      }),
    );
  }

  dealers = (): Observable<DealerListRecord[] | null> =>
    this.ajax
      .ajaxGet<DealerListRecord[]>(address`${serverUrl.web}/global/getdealerlist?suffix=${this.suffix()}`)
      .pipe(map(rowsOf));
  lookForDealer = (name: string): Observable<Presence> =>
    this.dealers().pipe(map(dealers => presenceIn(dealers, dealer => dealer.name === name)));

  /** Gives devices to another dealer. */
  assign = (toDelar: string, imeiNo: readonly string[]): Observable<Result> =>
    this.send({ fromDelar: this.suffix(), toDelar, imeiNo });

  /** Takes devices back to the dealer's own stock. Emits what became of each device. */
  revoke = (devices: readonly DealerDeviceRecord[]): Observable<Result[]> =>
    from(devices).pipe(
      mergeMap(device => {
        const { imei, currentAgency: fromDelar = '', previousAgency: toDelar = '' } = device;
        const back = { ...device, currentAgency: toDelar, previousAgency: fromDelar };
        return this.send({ fromDelar, toDelar, imeiNo: [imei] }).pipe(map(result => ({ result, back })));
      }, AT_ONCE),
      toArray(),
      tap(answers => this.lists.addToStock(answers.flatMap(({ result, back }) => (result === 'done' ? back : [])))),
      map(answers => answers.map(({ result }) => result)),
    );

  private send = (request: StockTransferRequest): Observable<Result> =>
    this.ajax.ajaxPostMethod(`${serverUrl.web}/simcard/update/asset/manager`, request).pipe(
      map(reply => {
        if (says(reply, 'updated')) return 'done';
        return says(reply, 'Error') ? 'refused' : 'away';
      }),
    );
}
