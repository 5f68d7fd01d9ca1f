import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { isFailure, isRecord } from '../domain/reply';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';

/** Where the help desk can reach the user. */
@Injectable({ providedIn: 'root' })
export class ContactApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** The mail address stands in `fax`. Null where the server did not answer. */
  ask = () =>
    this.ajax
      .ajaxPostMethod<unknown>(`${serverUrl.web}/user/getUserDetails`, {
        userName: this.session.user(),
        companyId: this.session.company(),
      })
      .pipe(map(profile => (!isFailure(profile) && isRecord(profile) ? profile : null)));
}
