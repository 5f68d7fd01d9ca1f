import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { parsed, rowsOf, says } from '../../domain/reply';
import type { ParentLoginReply } from '../../interfaces/parent';
import { AjaxService } from '../../services/ajax.service';

/** The calls for a parent's login. They resolve to null if the server did not answer. */
@Injectable({ providedIn: 'root' })
export class ParentLoginApi {
  private readonly ajax = inject(AjaxService);

  /** Whether a parent is registered with this number. */
  async isKnown(number: string): Promise<boolean | null> {
    const url = address`${serverUrl.web}/parentapp/checkUser?parentId=${number}`;
    const reply = parsed<object | null>(await firstValueFrom(this.ajax.ajaxGetWithString(url)), null);
    return reply && says(reply, 'Available');
  }

  async sendCode(number: string): Promise<boolean | null> {
    const url = address`${serverUrl.web}/parentapp/otp?contact=${number}`;
    const reply = await firstValueFrom(this.ajax.ajaxGet(url));
    return reply === null ? null : says(reply, 'sent');
  }

  /** The menu that the login grants, as the server sent it. An empty text if the code is wrong. */
  async menu(number: string, code: string): Promise<string | null> {
    const url = address`${serverUrl.web}/parentapp/login?parentId=${number}&otp=${code}`;
    const reply = await firstValueFrom(this.ajax.ajaxGet<ParentLoginReply>(url));
    return reply === null ? null : (rowsOf(reply)?.[0]?.mainmenu ?? '');
  }
}
