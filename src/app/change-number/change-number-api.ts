import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { AjaxService } from '../services/ajax.service';
import { answerOf } from '../services/answer-of';
import { LostAnswers } from '../services/server/lost-answers';

@Injectable({ providedIn: 'root' })
export class ChangeNumberApi {
  private readonly ajax = inject(AjaxService);
  private readonly lostAnswers = inject(LostAnswers);

  /**
   * Moves an account to another phone number. "taken": an account has or had it already. "lost": no answer came, and the
   * server may have done it.
   */
  async change(account: string, number: string): Promise<'done' | 'taken' | 'failed' | 'lost'> {
    const url = address`${serverUrl.web}/login/changeNo?corpId=${account}&contactNo=${number}`;
    const lost = this.lostAnswers.count;
    const reply = await answerOf(this.ajax.ajaxGetWithString(url), '');
    if (this.lostAnswers.count > lost) return 'lost';
    if (reply === 'Already Exist') return 'taken';
    return reply === 'Updated Successfully' ? 'done' : 'failed';
  }
}
