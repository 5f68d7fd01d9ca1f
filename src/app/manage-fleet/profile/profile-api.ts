/*
 * Reads and saves the account of the signed-in user and uploads a logo for the company. Both kinds
 * of writing boil the server's reply down to a boolean, so callers learn whether it worked but not
 * why it failed. Only a successful save touches the session, which then keeps the password that
 * was sent.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { type ProfileEntries, profileRequest } from '../../domain/profile';
import { isFailure, says } from '../../domain/reply';
import type { UserProfileRecord } from '../../interfaces/account';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';
import { OwnAccount } from '../../services/sessions/own-account';

/** The account of whoever is signed in. */
@Injectable({ providedIn: 'root' })
export class ProfileApi {
  private readonly ajax = inject(AjaxService);
  private readonly own = inject(OwnAccount);
  private readonly session = inject(Session);

  /**
   * An answer without `emailAddress` is no account and becomes null, so callers have one case to
   * handle.
   */
  account(): Observable<UserProfileRecord | null> {
    return this.own
      .read()
      .pipe(map(account => (account && 'emailAddress' in account ? (account as UserProfileRecord) : null)));
  }

  /** Emits whether the server saved it. The session then uses the password that was sent. */
  save(
    entries: ProfileEntries,
    changed: readonly string[],
    account: UserProfileRecord,
    codes: Readonly<Record<string, string>>,
  ): Observable<boolean> {
    const request = profileRequest(entries, changed, { account, codes, company: this.session.company() });
    return this.ajax.ajaxPostWithString(`${serverUrl.web}/user/set/userdetail`, request).pipe(
      map(reply => says(reply, 'successfully Updated')),
      tap(saved => {
        // After a refused save the server still has the old password, so the session must keep
        // that one.
        if (saved) this.session.keepPassword(request.userPassword);
      }),
    );
  }

  /** Emits whether the picture has arrived. The company sees it after the next login. */
  changeLogo(file: File): Observable<boolean> {
    const form = new FormData();
    form.append('file', file);
    form.append('data', 'Company');
    // `logoUrl` repeats the name under which `FormData` sends the file.
    const named = { suffix: this.session.company(), logoUrl: file.name };
    // The upload comes first, and the logo's name is only registered once the server answers
    // "Success". Otherwise the second request is skipped and false is emitted.
    return this.ajax.ajaxPutMethod2<{ message?: string }>(`${serverUrl.web}/site/insert/s3`, form).pipe(
      map(reply => says(reply, 'Success')),
      switchMap(stored =>
        stored
          ? this.ajax
              .ajaxPostWithString(`${serverUrl.web}/global/updatesuperAdminlogo`, named)
              .pipe(map(reply => !isFailure(reply)))
          : of(false),
      ),
    );
  }
}
