import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import type { ReportRow } from '../../domain/reports/definition';
import { AjaxService } from '../../services/ajax.service';
import { heldIn } from '../../services/server/read-json';
import { Dealer } from '../../services/sessions/dealer';
import { listedRows } from '../listed-rows';
import type { DayRange } from '../period/period';
import type { ReportName } from './report-kinds';

@Injectable({ providedIn: 'root' })
export class DelarReportApi {
  private readonly ajax = inject(AjaxService);
  private readonly dealer = inject(Dealer);

  private readonly calls: { readonly [Name in ReportName]: (period: DayRange) => Observable<unknown> } = {
    'No Transmission Report': () =>
      this.ajax.ajaxGetObject(address`${serverUrl.web}/report/noTransForSA/${this.dealer.company()}/24`),
    'Yet To Transmission Report': () =>
      this.ajax.ajaxGetWithBody(address`${serverUrl.web}/report/yetToTransForSA/${this.dealer.company()}`),
    'Sales Report': ({ from, to }) =>
      this.ajax.ajaxPostWithBody(serverUrl.web + '/device/installationreport/', {
        fromDate: from,
        toDate: to,
        sAId: this.dealer.company(),
      }),
    'Subscription Report': ({ from, to }) =>
      this.ajax.ajaxPostWithBody(serverUrl.web + '/global/getExpiryList', {
        fromExpiryDate: from,
        toExpiryDate: to,
        companyId: this.dealer.company(),
        userId: this.dealer.user(),
      }),
  };

  ask = (name: ReportName, period: DayRange) =>
    this.calls[name](period).pipe(
      switchMap(answer => heldIn(answer)),
      map(listedRows<ReportRow>),
    );
}
