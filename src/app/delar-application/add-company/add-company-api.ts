import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, says, wentThrough } from '../../domain/reply';
import type { CompanyCreationRequest, FleetManagerRequest } from '../../interfaces/new-company';
import type { DealerCompanyRequest } from '../../interfaces/vehicle-creation';
import { AjaxService } from '../../services/ajax.service';
import { answerOf } from '../../services/answer-of';

interface CompanyReply {
  Message?: string;
  'Error Message'?: string;
}

export const EXISTS = 'Company already exist.';

/** The calls that create a company and its logins. */
@Injectable({ providedIn: 'root' })
export class AddCompanyApi {
  private readonly ajax = inject(AjaxService);

  /** Whether no account has this phone number yet; null if the server did not answer. */
  async isFree(contactNo: string): Promise<boolean | null> {
    const url = address`${serverUrl.web}/global/validate/contact?contactNo=${contactNo}`;
    const reply = await answerOf(this.ajax.ajaxGet(url));
    return reply ? says(reply, 'Not Available') : null;
  }

  /** Resolves to true, or to the reason for the refusal. */
  async create(company: DealerCompanyRequest, provider: string): Promise<boolean | string> {
    const url = address`${serverUrl.web}/user/provider/company?providerName=${provider}&companyid=${company.companyID}`;
    const ask = this.ajax.ajaxPostWithBody<CompanyReply>(url, company);
    const reply = await answerOf(ask);
    if (!reply) return false;
    if (reply.Message === 'Company added successfully.') return true;
    return reply['Error Message'] === EXISTS ? EXISTS : 'sorry, not able process your request.';
  }

  addManager = (manager: FleetManagerRequest) =>
    this.ajax.ajaxPostMethod(`${serverUrl.web}/global/newFleetCreation`, manager).pipe(map(wentThrough));

  register = (company: CompanyCreationRequest) =>
    this.ajax
      .ajaxPostMethod<{ result?: string }>(`${serverUrl.web}/global/companyCreation`, company)
      .pipe(map(reply => !isFailure(reply) && reply.result === 'updated successfully'));
}
