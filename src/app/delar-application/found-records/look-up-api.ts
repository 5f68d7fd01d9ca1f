import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { factsOf } from '../../components/found-records/facts';
import { address } from '../../domain/address';
import { isFailure, isRecord } from '../../domain/reply';
import { AjaxService } from '../../services/ajax.service';
import { listedRows } from '../listed-rows';

/** Finds out who has a device, a SIM card or a telephone number. Emits null if the server did not answer. */
@Injectable({ providedIn: 'root' })
export class LookUpApi {
  private readonly ajax = inject(AjaxService);

  /** All records about a device. */
  imei = (imeiNo: string) =>
    this.ajax
      .ajaxGet(address`${serverUrl.web}/global/searchimei?imeiNo=${imeiNo}`)
      .pipe(map(reply => listedRows(reply)?.map(record => factsOf(record)) ?? null));

  contact = (contactNo: string) =>
    this.ajax.ajaxGet<{ contact?: string }>(address`${serverUrl.web}/global/searchcontact?contactNo=${contactNo}`).pipe(
      map(reply => {
        if (isFailure(reply)) return null;
        return isRecord(reply) && reply.contact !== '-' ? [factsOf(reply)] : [];
      }),
    );

  /** The device with this IMEI or SIM card, or the server's message if there is none. */
  details = (type: string, data: string) =>
    this.ajax.ajaxGet(address`${serverUrl.web}/global/getDetailsOfUser?type=${type}&data=${data}`).pipe(
      map(reply => {
        if (!isRecord(reply)) return null;
        return typeof reply['status'] === 'string' && reply['status'] ? reply['status'] : factsOf(reply);
      }),
    );
}
