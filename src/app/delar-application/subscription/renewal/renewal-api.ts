import { inject, Injectable } from '@angular/core';
import { map, tap } from 'rxjs';
import { serverUrl } from '../../../../environments/environment';
import { parsed } from '../../../domain/reply';
import { AjaxService } from '../../../services/ajax.service';
import { DealerDevices } from '../../../services/dealer/dealer-devices';

@Injectable({ providedIn: 'root' })
export class RenewalApi {
  private readonly ajax = inject(AjaxService);
  private readonly lists = inject(DealerDevices);

  /**
   * Emits whether the device's service is paid until that day now. The server confirms with JSON inside a JSON text.
   */
  renew = (imeiNo: string, warrantyExpiryDate: string) =>
    this.ajax.ajaxPostMethod<string>(serverUrl.web + '/global/updateExpirydate', { imeiNo, warrantyExpiryDate }).pipe(
      map(reply => typeof reply === 'string' && parsed<{ message?: unknown }>(reply, {}).message === 'Success'),
      tap(done => {
        if (done) this.lists.renew(imeiNo, warrantyExpiryDate);
      }),
    );
}
