import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { factsOf } from '../../components/found-records/facts';
import { isFailure, isRecord, parsed, textsOf } from '../../domain/reply';
import { textOf } from '../../domain/text';
import { AjaxService } from '../../services/ajax.service';

/** Adds the unit to the odometer: in a live record it is in metres, which the number alone does not tell. */
const withUnit = (record: Readonly<Record<string, unknown>>) =>
  textOf(record['odometer']) ? { ...record, odometer: `${textOf(record['odometer'])} m` } : record;

@Injectable({ providedIn: 'root' })
export class DiagnosisApi {
  private readonly ajax = inject(AjaxService);

  /** The IMEI numbers of the company's devices. Some servers leave out those that are in vehicles. */
  devices = () => this.ajax.ajaxGetWithString(`${serverUrl.web}/simcard/get/imei/list`).pipe(map(textsOf));

  /** All that is known about a device. The answer is a text that holds the record as JSON. */
  record = (imeiNo: string) =>
    this.ajax.ajaxPostWithBody<unknown>(`${serverUrl.web}/simcard/get/Diagnosis`, { imeiNo }).pipe(
      map(reply => {
        const record = typeof reply === 'string' ? parsed<unknown>(reply, null) : reply;
        return isRecord(record) && !isFailure(record) ? factsOf(withUnit(record)) : null;
      }),
    );
}
