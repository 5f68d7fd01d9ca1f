/*
 * Asks the server for the signed-in user's start page. The user and company are read from the
 * session at each call, so a call after a change sends the new ones.
 */
import { inject, Injectable } from '@angular/core';
import { serverUrl } from '../environments/environment';
import { AjaxService } from './services/ajax.service';
import { Session } from './services/session';

@Injectable({ providedIn: 'root' })
export class SignedInApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** The start page that the user has chosen. */
  startPage() {
    const user = { userId: this.session.user(), companyId: this.session.company() };
    return this.ajax.ajaxPostWithString(serverUrl.web + '/user/branch/InitialPageuser', user);
  }
}
