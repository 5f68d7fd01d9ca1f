import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { type Result, says } from '../../domain/reply';
import { AjaxService } from '../../services/ajax.service';

/** The calls for signing in with a phone number. The server creates, sends and checks the code. */
@Injectable({ providedIn: 'root' })
export class PhoneLoginApi {
  private readonly ajax = inject(AjaxService);

  async sendCode(number: string): Promise<boolean> {
    const url = address`${serverUrl.web}/parentapp/otp?contact=${number}`;
    return says(await firstValueFrom(this.ajax.ajaxGet(url)), 'sent');
  }

  async confirmCode(number: string, code: string): Promise<Result> {
    const url = address`${serverUrl.web}/parentapp/otp/confirm?contact=${number}&otp=${code}`;
    const reply = await firstValueFrom(this.ajax.ajaxGet(url));
    if (!reply) return 'away';
    return says(reply, 'confirmed') ? 'done' : 'refused';
  }

  /** The account that the phone number belongs to now; null if the server did not say. */
  async account(number: string): Promise<string | null> {
    const url = address`${serverUrl.web}/login/checkcompany/${number}`;
    const reply = await firstValueFrom(this.ajax.ajaxGetWithBody(url));
    if (typeof reply !== 'string' || !reply) return null;
    return reply === 'Unchanged' ? number : reply;
  }
}
