import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { isFailure } from '../../domain/reply';
import type { AlertConfigRequest } from '../../interfaces/alert-rules';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** "exists": the server has such a rule already, and changed nothing. */
export type RuleSaved = 'done' | 'exists' | 'failed';

/** Saves alert rules. Call `CacheRefresh` afterwards, or the server goes on with the old ones. */
@Injectable({ providedIn: 'root' })
export class AlertSave {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** What a new rule begins with: the company, and the user as its owner. */
  sender = (): Pick<AlertConfigRequest, 'companyId' | 'branchId' | 'userId' | 'CompanyAdmin' | 'push'> => ({
    companyId: this.session.company(),
    branchId: this.session.company(),
    userId: this.session.user(),
    CompanyAdmin: this.session.role() === 'CompanyAdmin' ? 'CompanyAdmin' : 'NormalUser',
    push: '1',
  });

  add = (rule: AlertConfigRequest) => this.send({ mode: 'new', addalertJson: JSON.stringify(rule) });
  change = (rule: AlertConfigRequest) => this.send({ mode: 'edit', addalertJson: JSON.stringify(rule) });
  /** Saves all rules, or none if one is refused. */
  changeAll = (rules: readonly AlertConfigRequest[]) => this.send({ multi: rules.map(rule => JSON.stringify(rule)) });

  private send = (envelope: object): Observable<RuleSaved> =>
    this.ajax.ajaxPostWithString(`${serverUrl.web}/Alert/add`, envelope).pipe(
      map(reply => {
        if (isFailure(reply)) return 'failed';
        return reply === 'Alerts Already Exits,Not persisted' ? 'exists' : 'done';
      }),
    );
}
