import { inject, Injectable } from '@angular/core';
import { of, timeout } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { AjaxService } from '../services/ajax.service';
import { answerOf } from '../services/answer-of';

const LONGEST_CHECK_MS = 1500;

@Injectable({ providedIn: 'root' })
export class ArrivalApi {
  private readonly ajax = inject(AjaxService);

  /** The newest version of the web page. An empty text if the server does not answer in time. */
  latestVersion() {
    const url = address`${serverUrl.web}/login/trackversion?key=TrackVersion_rvk&companyId=${'""'}`;
    return answerOf(
      this.ajax.ajaxGetWithString(url).pipe(timeout({ first: LONGEST_CHECK_MS, with: () => of('') })),
      '',
    );
  }
}
