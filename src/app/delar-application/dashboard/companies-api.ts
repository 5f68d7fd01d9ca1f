import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { parsed, type Presence, presenceIn, rowsOf, says } from '../../domain/reply';
import type { DealerCompanyRecord, DealerDeviceRecord } from '../../interfaces/dealer';
import type { ImeiAssignmentRecord } from '../../interfaces/short-records';
import { AjaxService } from '../../services/ajax.service';
import { DealerDevices } from '../../services/dealer/dealer-devices';
import { Dealer } from '../../services/sessions/dealer';
import { stored } from '../../services/stored';

/**
 * A dealer's customers, and the devices that can be given to them. Calls that change something emit whether the server
 * did it.
 */
@Injectable({ providedIn: 'root' })
export class CompaniesApi {
  private readonly ajax = inject(AjaxService);
  private readonly lists = inject(DealerDevices);
  private readonly suffix = inject(Dealer).suffix;
  /** The id of the company that the dealer has just added, until the list of companies has shown it. */
  created = '';

  companies = (): Observable<DealerCompanyRecord[] | null> =>
    this.ajax
      .ajaxGet<DealerCompanyRecord[]>(address`${serverUrl.web}/global/getcompanylist?suffix=${this.suffix()}`)
      .pipe(
        map(rowsOf),
        // other screens show this list at once, without loading it again
        tap(companies => {
          if (companies) stored('dashboardData').set(companies);
        }),
      );
  /** Looks for a company of the dealer with this id and name. */
  lookFor = (id: string, name: string): Observable<Presence> =>
    this.companies().pipe(
      map(list => presenceIn(list, ({ companyId, companyName }) => companyId === id && companyName === name)),
    );
  /** Deletes a company, with its vehicles and logins. Its devices are in the dealer's stock then. */
  deleteCompany = (id: string): Observable<boolean> =>
    this.ajax.ajaxDeleteWithBody(address`${serverUrl.web}/api/rir/superadmin/company/${id}`, id).pipe(
      map(reply => says(reply, 'success')),
      tap(done => {
        if (done) this.lists.remove({ companyId: id });
      }),
      switchMap(done => (done ? this.devices().pipe(map(() => true)) : of(false))),
    );

  devices = (): Observable<DealerDeviceRecord[] | null> =>
    this.ajax
      .ajaxGet<DealerDeviceRecord[]>(
        address`${serverUrl.web}/api/rir/superadmin/device/${JSON.stringify({ suffix: this.suffix() })}`,
      )
      .pipe(
        map(rowsOf),
        tap(devices => {
          if (devices) this.lists.takeStock(devices);
        }),
      );
  deleteDevice = (imei: string): Observable<boolean> =>
    this.ajax.ajaxDeleteWithBody(`${serverUrl.web}/api/rir/superadmin/inventory`, { imei }).pipe(
      map(reply => says(reply, 'deleted successfully')),
      tap(done => {
        if (done) this.lists.remove({ imei });
      }),
    );
  assign = (record: ImeiAssignmentRecord): Observable<boolean> =>
    this.ajax.ajaxPutMethod(`${serverUrl.web}/api/rir/superadmin/device`, [record]).pipe(
      map(reply => parsed<{ devicestatus?: string }>(reply, {}).devicestatus === 'persisted'),
      tap(done => {
        if (done) this.lists.remove({ imei: record.imei });
      }),
    );
}
