import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { type Fact, factsOf } from '../../components/found-records/facts';
import { address } from '../../domain/address';
import { isFailure, isRecord } from '../../domain/reply';
import { AjaxService } from '../../services/ajax.service';
import { listedRows } from '../listed-rows';

/** Finds out who has a device, a SIM card or a telephone number. A list is null if the server did not answer. */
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

  /** The device with this IMEI or SIM card. If there is none, the server says so in its own words. */
  details = (type: string, data: string): Observable<{ facts: Fact[] } | { refused: string } | 'away'> =>
    this.ajax.ajaxGet(address`${serverUrl.web}/global/getDetailsOfUser?type=${type}&data=${data}`).pipe(
      map(reply => {
        if (!isRecord(reply)) return 'away';
        const { status } = reply;
        return typeof status === 'string' && status ? { refused: status } : { facts: factsOf(reply) };
      }),
    );
}
