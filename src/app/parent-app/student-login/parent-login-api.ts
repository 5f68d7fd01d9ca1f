/*
 * Carries the three steps of a parent's login: check the number, send a code, then sign in with
 * both. Each method waits for one reply and reduces it to a few words, in which "away" stands for
 * a server that did not answer.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { parsed, type Result, rowsOf, says } from '../../domain/reply';
import type { ParentLogin, ParentLoginReply } from '../../interfaces/parent';
import { AjaxService } from '../../services/ajax.service';

/** The calls for a parent's login. */
@Injectable({ providedIn: 'root' })
export class ParentLoginApi {
  private readonly ajax = inject(AjaxService);

  /** "known": a parent is registered with this number. */
  async checkNumber(number: string): Promise<'known' | 'unknown' | 'away'> {
    const url = address`${serverUrl.web}/parentapp/checkUser?parentId=${number}`;
    const reply = parsed<object | null>(await firstValueFrom(this.ajax.ajaxGetWithString(url)), null);
    // A reply from which no object can be read counts as no answer, so that "unknown" is left for
    // a real one.
    if (!reply) return 'away';
    return says(reply, 'Available') ? 'known' : 'unknown';
  }

  async sendCode(number: string): Promise<Result> {
    const url = address`${serverUrl.web}/parentapp/otp?contact=${number}`;
    const reply = await firstValueFrom(this.ajax.ajaxGet(url));
    if (reply === null) return 'away';
    return says(reply, 'sent') ? 'done' : 'refused';
  }

  /** The login with this code. The server refuses a wrong one. */
  async login(number: string, code: string): Promise<ParentLogin | 'refused' | 'away'> {
    const url = address`${serverUrl.web}/parentapp/login?parentId=${number}&otp=${code}`;
    const reply = await firstValueFrom(this.ajax.ajaxGet<ParentLoginReply>(url));
    if (reply === null) return 'away';
    const login = rowsOf(reply)?.[0];
    // Only a first row with a `mainmenu` is a login. An empty list or a row without it means
    // "refused".
    return login?.mainmenu ? login : 'refused';
  }
}
