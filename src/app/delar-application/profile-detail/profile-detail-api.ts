/*
 * Requests one login's account record from the server; the reply's type is partial, so callers
 * must expect that fields are absent.
 */
import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../../../environments/environment';
import type { AccountRecord } from '../../interfaces/account';
import { AjaxService } from '../../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class ProfileDetailApi {
  private readonly ajax = inject(AjaxService);

  details(companyId: string, userName: string) {
    const url = serverUrl.web + '/user/getUserDetails';
    return this.ajax.ajaxPostWithBody<Partial<AccountRecord>>(url, { companyId, userName });
  }
}
