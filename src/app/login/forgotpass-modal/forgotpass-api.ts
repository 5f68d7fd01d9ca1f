import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { isAway, refusesTyped, type Result, resultOf, says } from '../../domain/reply';
import type { AccountRecord, ProfileUpdateRequest } from '../../interfaces/account';
import { AjaxService } from '../../services/ajax.service';

interface AccountName {
  username: string;
  corpid: string;
}

/** Replaces a forgotten password. The server creates, mails and checks the code. */
@Injectable({ providedIn: 'root' })
export class ForgotpassApi {
  private readonly ajax = inject(AjaxService);

  /** Mails a code to the owner of the account. */
  async sendCode(account: AccountName): Promise<AccountRecord | 'refused' | 'away'> {
    const reply = await this.post<Partial<AccountRecord>>('/login/company/branch/user/forgetpassword', account);
    if (isAway(reply) && !refusesTyped(reply)) return 'away';
    return reply && 'emailAddress' in reply && reply.emailAddress ? (reply as AccountRecord) : 'refused';
  }

  async confirmCode(account: AccountName, otp: string): Promise<Result> {
    const reply = await this.post('/login/company/branch/user/forgetpassword/confirm', { ...account, otp });
    return resultOf(reply, says(reply, 'confirmed'));
  }

  async changePassword(account: AccountRecord, userPassword: string): Promise<Result> {
    const change: ProfileUpdateRequest = {
      firstName: account.firstName,
      lastName: account.lastName,
      userName: account.emailAddress,
      companyId: account.company_companyId,
      userPassword,
      countryCode: account.countryCode,
      addressLine1: account.addressLine1,
      addressLine2: account.addressLine2,
      fax: account.fax,
      contact: account.contactNo,
      addressId: account.addressId,
      addressCity: account.addressCity,
      passwordChange: true,
      branchId: account.company_companyId,
      oldValue: JSON.stringify({ userPasswd: '', macIp: '' }),
    };
    const reply = await firstValueFrom(this.ajax.ajaxPostWithString(`${serverUrl.web}/user/set/userdetail`, change));
    return resultOf(reply, says(reply, 'successfully Updated'));
  }

  private post = <T>(path: string, body: unknown) =>
    firstValueFrom(this.ajax.ajaxPostMethod<T>(serverUrl.web + path, body));
}
