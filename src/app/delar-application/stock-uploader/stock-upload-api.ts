import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { rowsOf } from '../../domain/reply';
import type { StockSheetRow, StockUploadVerdict } from '../../interfaces/dealer-stock';
import { AjaxService } from '../../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class StockUploadApi {
  private readonly ajax = inject(AjaxService);

  /**
   * Sends all rows at once. Emits null if that failed, and undefined if the session has ended: the user has then been
   * told.
   */
  upload = (rows: readonly StockSheetRow[]): Observable<StockUploadVerdict[] | null | undefined> =>
    this.ajax
      .ajaxPostWithBody<StockUploadVerdict[]>(`${serverUrl.web}/global/comp/inventory`, rows, 'slow')
      .pipe(map(reply => (reply === undefined ? undefined : rowsOf(reply))));
}
