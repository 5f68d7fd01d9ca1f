import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { AjaxService } from '../services/ajax.service';
import { answerOf } from '../services/answer-of';

@Injectable({ providedIn: 'root' })
export class ChangeNumberApi {
  private readonly ajax = inject(AjaxService);

  /** Moves an account to another phone number. Emits the server's own text, or nothing after a failure. */
  change = (account: string, number: string) => {
    const url = address`${serverUrl.web}/login/changeNo?corpId=${account}&contactNo=${number}`;
    return answerOf(this.ajax.ajaxGetWithString(url));
  };
}
