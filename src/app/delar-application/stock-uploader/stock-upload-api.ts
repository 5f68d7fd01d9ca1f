/*
 * Sends a sheet's rows to the server and reduces the reply to verdicts or one of two words. When
 * verdicts come, the devices that were stored are also handed to the shared `DealerDevices`,
 * before the caller gets the verdicts.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { rowsOf } from '../../domain/reply';
import type { StockSheetRow, StockUploadVerdict } from '../../interfaces/dealer-stock';
import { AjaxService } from '../../services/ajax.service';
import { DealerDevices } from '../../services/dealer/dealer-devices';
import { IN_STOCK } from './stock-sheet';

@Injectable({ providedIn: 'root' })
export class StockUploadApi {
  private readonly ajax = inject(AjaxService);
  private readonly lists = inject(DealerDevices);

  /** Sends all rows at once. "signed out": the session has ended, and the user has been told. */
  upload = (rows: readonly StockSheetRow[]): Observable<StockUploadVerdict[] | 'away' | 'signed out'> =>
    this.ajax.ajaxPostWithBody<StockUploadVerdict[]>(`${serverUrl.web}/global/comp/inventory`, rows, 'slow').pipe(
      map(reply => (reply === undefined ? 'signed out' : (rowsOf(reply) ?? 'away'))),
      tap(verdicts => {
        if (typeof verdicts === 'string') return;
        // One verdict can name several devices, so each key is checked by itself: { '1': 'Device
        // Persisted', '2': 'known' } gives only "1".
        const stored = new Set(verdicts.flatMap(one => Object.keys(one).filter(imei => one[imei] === IN_STOCK)));
        // A `Set` compares strictly. This works because `stockRows` has made each `IMEI_NO` a
        // text, like the verdicts' keys.
        const devices = rows.filter(({ IMEI_NO }) => stored.has(IMEI_NO));
        this.lists.addToStock(
          devices.map(({ IMEI_NO: imei, SIM_NO: simno, PROVIDER: provider, MANUFACTURE: manufacture }) => ({
            imei,
            simno,
            provider,
            manufacture,
          })),
        );
      }),
    );
}
