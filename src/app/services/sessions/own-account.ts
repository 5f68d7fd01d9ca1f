import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { isFailure, isRecord } from '../../domain/reply';
import type { UserProfileRecord } from '../../interfaces/account';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** The account of the user who is signed in. */
@Injectable({ providedIn: 'root' })
export class OwnAccount {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** The mail address stands in `fax`. Null where the server did not answer. */
  read(): Observable<Partial<UserProfileRecord> | null> {
    const asked = { companyId: this.session.company(), userName: this.session.user() };
    return this.ajax
      .ajaxPostMethod<Partial<UserProfileRecord>>(`${serverUrl.web}/user/getUserDetails`, asked)
      .pipe(map(reply => (!isFailure(reply) && isRecord(reply) ? reply : null)));
  }
}
