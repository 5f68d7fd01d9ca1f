import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { textsOf } from '../../domain/reply';
import type { RawDataRequest } from '../../interfaces/diagnostics';
import { AjaxService } from '../../services/ajax.service';
import { framesOf } from './raw-data';

@Injectable({ providedIn: 'root' })
export class RawDataApi {
  private readonly ajax = inject(AjaxService);

  /** The IMEI numbers of the devices whose frames the server keeps. */
  devices = () => this.ajax.ajaxGetWithString(`${serverUrl.web}/device/getDebuggingImei`).pipe(map(textsOf));

  frames = (request: RawDataRequest) =>
    this.ajax.ajaxPostWithBody<unknown>(`${serverUrl.web}/report/loggingReport`, request, 'slow').pipe(map(framesOf));
}
