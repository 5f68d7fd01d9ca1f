import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, type Result, resultOf, says, wentThrough } from '../../domain/reply';
import type { CompanyCreationRequest, FleetManagerRequest } from '../../interfaces/new-company';
import type { DealerCompanyRequest } from '../../interfaces/vehicle-creation';
import { AjaxService } from '../../services/ajax.service';
import { isUnanswered } from '../../services/server/lost-answers';

interface CompanyReply {
  Message?: string;
  'Error Message'?: string;
}

/** The server did not act on the call: it was lost, the session had expired, or the server was busy. */
function isUnhandled(reply: unknown): boolean {
  if (!isFailure(reply)) return false;
  const status = reply?.status ?? 0;
  return isUnanswered(status) || [401, 429, 503].includes(status);
}

/** The calls that create a company and its logins. */
@Injectable({ providedIn: 'root' })
export class AddCompanyApi {
  private readonly ajax = inject(AjaxService);

  /** Whether an account has this phone number already. */
  checkNumber = (contactNo: string): Observable<'free' | 'taken' | 'away'> =>
    this.ajax.ajaxGet(address`${serverUrl.web}/global/validate/contact?contactNo=${contactNo}`).pipe(
      map(reply => {
        if (!reply) return 'away';
        return says(reply, 'Not Available') ? 'free' : 'taken';
      }),
    );

  /** Creates a company for a dealer, the `provider`. "exists": there is a company with this id already. */
  create(company: DealerCompanyRequest, provider: string): Observable<Result | 'exists'> {
    const url = address`${serverUrl.web}/user/provider/company?providerName=${provider}&companyid=${company.companyID}`;
    return this.ajax.ajaxPostWithBody<CompanyReply>(url, company).pipe(
      map(reply => {
        if (!reply) return 'away';
        if (reply.Message === 'Company added successfully.') return 'done';
        return reply['Error Message'] === 'Company already exist.' ? 'exists' : 'refused';
      }),
    );
  }

  /**
   * The first login. The registration follows whatever the server answers to it. After an error it is asked for once
   * more, so that no customer is left without one: the server never creates the same login twice.
   */
  addManager(manager: FleetManagerRequest): Observable<Result> {
    const ask = this.ajax.ajaxPostMethod(`${serverUrl.web}/global/newFleetCreation`, manager);
    return ask.pipe(
      switchMap(reply => (wentThrough(reply) || isUnhandled(reply) ? of(reply) : ask)),
      map(reply => (isUnhandled(reply) ? 'away' : 'done')),
    );
  }

  register = (company: CompanyCreationRequest): Observable<Result> =>
    this.ajax
      .ajaxPostMethod<{ result?: string }>(`${serverUrl.web}/global/companyCreation`, company)
      .pipe(map(reply => resultOf(reply, !isFailure(reply) && reply.result === 'updated successfully')));
}
