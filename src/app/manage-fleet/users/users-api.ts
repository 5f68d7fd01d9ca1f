/*
 * Reads, adds, changes and deletes the users of a company, and reads and saves what they may see.
 * Each method sends one request and turns the server's answer into a small result: a list or
 * `null`, a `Result`, an `Outcome` or a boolean. The ids of the sender come from `Session`. The
 * calls differ in the names of their fields and in the answer that means success, so neither can
 * be carried over from one method to another.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import type { Outcome } from '../../components/record-form/form';
import { address } from '../../domain/address';
import { inPlainText, isFailure, isRecord, replyText, type Result, resultOf, rowsOf, says } from '../../domain/reply';
import type { FeatureCatalogue, UserAccountRecord, UserRegisterRow } from '../../interfaces/users';
import { AjaxService } from '../../services/ajax.service';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { isCatalogue } from './rights';

/**
 * `null` if the answer gave no list, which is not the same as an empty list.
 */
type Users = Observable<readonly UserRegisterRow[] | null>;

/** The rows without passwords, which some servers send along. */
const listed = (reply: unknown): UserRegisterRow[] | null =>
  rowsOf<UserRegisterRow & { pwd?: unknown }>(reply as UserRegisterRow[] | null)?.map(({ pwd: _, ...row }) => row) ??
  null;

/**
 * `done` and the text hang on the same flag, so a failed deletion can't be announced as a success.
 */
const deleted = (saved: boolean): Outcome => ({ done: saved, tell: saved ? 'Deleted successfully' : 'Try again' });

/** The company's users who can sign in. */
@Injectable({ providedIn: 'root' })
export class UsersApi {
  private readonly ajax = inject(AjaxService);
  private readonly platform = inject(AppPlatform);
  private readonly session = inject(Session);

  /**
   * Reads the list anew with each call. Phones use a call of their own, whose answer is handed to
   * `listed` as it is. The other call can wrap the rows in an object, so they are taken out of
   * `status` first; without that step, `listed` would get the wrapper instead of the rows.
   */
  users = (): Users => {
    const { companyId, branchId } = this.session.details();
    const company = this.session.company();
    return this.platform.phone
      ? this.ajax
          .ajaxPostWithBody<unknown>(`${serverUrl.web}/user/branch/user`, {
            companyId: company,
            branchId: company,
            userId: this.session.user(),
          })
          .pipe(map(listed))
      : this.ajax
          .ajaxPostWithBody<unknown>(`${serverUrl.web}/UserDetailsControll/getAllUserdetails`, {
            companyID: companyId,
            branchID: companyId,
            userID: branchId,
          })
          .pipe(map(reply => listed(isRecord(reply) ? reply['status'] : reply)));
  };
  /** The same users from an older call of the server. */
  usersForCards = (): Users => {
    // Company and user are read at each call, so the request fits whoever is signed in then. They
    // travel as one JSON text at the end of the path.
    const company = this.session.company();
    const user = this.session.user();
    const query = JSON.stringify({ companyID: company, branchID: company, userID: user });
    return this.ajax.ajaxGet<unknown>(address`${serverUrl.web}/api/rir/company/branch/user/${query}`).pipe(map(listed));
  };

  /** Adds a user. The server refuses a name that another user has. */
  add = (record: UserAccountRecord): Observable<Result> =>
    this.ajax.ajaxPostMethod<{ status?: unknown }>(`${serverUrl.web}/UserDetailsControll/insertNewUser`, record).pipe(
      map(reply => {
        // Has to come before the test for "persisted": a failure without a text is no verdict on
        // the user. If it counted as refused, the form would claim that the name is taken.
        if (isFailure(reply) && !replyText(reply)) return 'away';
        // Whatever else comes back is a refusal, for example a status of "already exist".
        return reply?.status === 'persisted' ? 'done' : 'refused';
      }),
    );
  /**
   * Success is exactly the text "{}". The comparison needs the answer as text: an object without
   * members is not equal to it and counts as a refusal.
   */
  change = (record: UserAccountRecord): Observable<Result> =>
    this.ajax
      .ajaxPostWithString(`${serverUrl.web}/UserDetailsControll/editNewUser`, record)
      .pipe(map(reply => resultOf(reply, reply === '{}')));

  /** Deletes a user from the list. Every plain text in the answer means that it worked. */
  delete = ({ companyId, branchId, email, roleName }: UserRegisterRow): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithBody(`${serverUrl.web}/user/delete/user`, {
        companyId,
        branchId,
        userName: email,
        roleName,
        macIp: '',
        userId: this.session.user(),
      })
      .pipe(map(reply => deleted(inPlainText(reply))));
  /** Deletes the user whose form is open, which has a call of its own. */
  deleteOpen = ({ companyId, branchId, email, roleName }: UserRegisterRow): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithBody<{ status?: unknown }>(`${serverUrl.web}/UserDetailsControll/deleteUser`, {
        companyID: companyId,
        branchID: branchId,
        userName: email,
        categoryrole: roleName,
      })
      .pipe(map(reply => deleted(isRecord(reply) && reply['status'] === 'deleted')));

  /** What can be granted to a user. */
  catalogue = ({
    companyId,
    email,
  }: Pick<UserRegisterRow, 'companyId' | 'email'>): Observable<FeatureCatalogue | null> =>
    this.ajax
      .ajaxGetPerference<unknown>(
        address`${serverUrl.web}/global/getUserFeutures?companyId=${companyId}&userId=${email}`,
      )
      .pipe(map(reply => (isCatalogue(reply) ? reply : null)));
  /**
   * Saves the menu of a user. The whole row is sent back, and what stands below `...user` replaces
   * its members of the same name, so the order matters: with the row last, the old `mainMenu`
   * would win. The menu goes out as JSON text, the form in which `tickedOf` and `rightsTree` read
   * it again. `turned` holds only the keys that were switched. The result is `true` only if the
   * answer says "success".
   */
  saveRights = (user: UserRegisterRow, menu: readonly string[], turned: readonly string[]): Observable<boolean> =>
    this.ajax
      .ajaxPutMethod(`${serverUrl.web}/user/setUserMainMenu`, {
        ...user,
        mainMenu: JSON.stringify(menu),
        oldValue: JSON.stringify({ mainMenu: turned }),
        userId: this.session.user(),
        macIp: '',
      })
      .pipe(map(reply => says(reply, 'success')));
}
