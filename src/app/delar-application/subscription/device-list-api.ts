/*
 * Requests a dealer's expiring or installed devices for a period and passes each reply through
 * listedRows.
 */
import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import type { ExpiryListRow, InstalledRow } from '../../interfaces/dealer-lists';
import { AjaxService } from '../../services/ajax.service';
import { listedRows } from '../listed-rows';
import type { DayRange } from '../period/period';

@Injectable({ providedIn: 'root' })
export class DeviceListApi {
  private readonly ajax = inject(AjaxService);

  expiring = ({ from, to }: DayRange) =>
    this.ajax
      .ajaxPostWithBody(serverUrl.web + '/global/getExpiryList', { fromExpiryDate: from, toExpiryDate: to })
      .pipe(map(listedRows<ExpiryListRow>));

  /**
   * Takes the same DayRange as expiring, but this address calls the days fromDate and toDate, so
   * the two request bodies can't be shared.
   */
  installed = ({ from, to }: DayRange) =>
    this.ajax
      .ajaxPostWithBody(serverUrl.web + '/device/installationreport/', { fromDate: from, toDate: to })
      .pipe(map(listedRows<InstalledRow>));
}
