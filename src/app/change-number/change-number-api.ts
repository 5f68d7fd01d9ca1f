import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { AjaxService } from '../services/ajax.service';
import { answerOf } from '../services/answer-of';

@Injectable({ providedIn: 'root' })
export class ChangeNumberApi {
  private readonly ajax = inject(AjaxService);

  /** Moves an account to another number. The answer is the server's own text; after a failure there is none. */
  change = (account: string, number: string) => {
    const url = address`${serverUrl.web}/login/changeNo?corpId=${account}&contactNo=${number}`;
    return answerOf(this.ajax.ajaxGetWithString(url));
  };
}
