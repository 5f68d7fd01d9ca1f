import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, tap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import {
  isRecord,
  type Presence,
  presenceIn,
  replyText,
  type Result,
  resultOf,
  rowsOf,
  says,
} from '../../domain/reply';
import type { AssetAssociationRecord, CompanyVehicleRow, DealerCompanyRecord } from '../../interfaces/dealer';
import { AjaxService } from '../../services/ajax.service';
import { DealerDevices } from '../../services/dealer/dealer-devices';
import type { CompanyAssetDeleteRecord, CompanyAssetRecord } from './records';

/** One customer's vehicles, as their dealer keeps them. */
@Injectable({ providedIn: 'root' })
export class CompanyVehicleApi {
  private readonly ajax = inject(AjaxService);
  private readonly lists = inject(DealerDevices);

  vehicles = (company: string): Observable<CompanyVehicleRow[] | null> =>
    this.ajax
      .ajaxGet<CompanyVehicleRow[]>(address`${serverUrl.web}/global/getlistofvehiclesinfo?companyId=${company}`)
      .pipe(map(rowsOf));
  /** Looks for a vehicle of the company with this device. */
  lookForDevice = (company: string, imeiNo: string): Observable<Presence> =>
    this.vehicles(company).pipe(map(list => presenceIn(list, ({ imei }) => imei === imeiNo)));

  /** What is stored together with a vehicle, or the server's message if that can't be read. */
  associations = (vin: string): Observable<AssetAssociationRecord | string> =>
    this.ajax
      .ajaxGetWithErr<AssetAssociationRecord | string>(
        address`${serverUrl.web}/api/rir/superadmin/company/assets/deleted/${JSON.stringify({ vin })}`,
      )
      .pipe(
        map(reply => {
          if (says(reply, 'no date')) return 'Vehicle data not available';
          return isRecord(reply) && !('statusText' in reply) ? reply : 'Something went wrong';
        }),
      );
  /** Deletes a vehicle. Emits whether the server did it. */
  remove = (record: CompanyAssetDeleteRecord): Observable<boolean> =>
    this.ajax.ajaxDeleteWithBody(`${serverUrl.web}/api/rir/company/assets`, record).pipe(
      map(reply => says(reply, 'persisted')),
      tap(done => {
        if (done) this.lists.remove({ vin: record.vin });
      }),
    );

  fleetManagers({ companyId, userId }: DealerCompanyRecord): Observable<string[] | null> {
    const query = JSON.stringify({ branchID: companyId, companyID: companyId, userId });
    return this.ajax
      .ajaxGet<{ fleetManager?: string }[]>(address`${serverUrl.web}/api/rir/company/fleetmanager/${query}`)
      .pipe(map(reply => rowsOf(reply)?.flatMap(({ fleetManager }) => fleetManager || []) ?? null));
  }
  /** The devices that are in no vehicle. */
  unusedDevices = (companyID: string): Observable<string[] | null> =>
    this.ajax
      .ajaxGet<{ imeiNo?: string }[]>(
        address`${serverUrl.web}/api/rir/superadmin/company/unused/device/${JSON.stringify({ companyID })}`,
      )
      .pipe(map(reply => rowsOf(reply)?.flatMap(({ imeiNo }) => imeiNo || []) ?? null));
  /** All devices, in vehicles or not. */
  devices = (company: string): Observable<string[] | null> =>
    forkJoin([this.unusedDevices(company), this.vehicles(company)]).pipe(
      map(([unused, vehicles]) => unused && vehicles && [...unused, ...vehicles.flatMap(({ imei }) => imei || [])]),
    );
  /**
   * Whether a vehicle has this id. If the server does not answer, the id counts as free: the server checks it again when
   * the vehicle is saved.
   */
  validateVin = (vin: string): Observable<'free' | 'taken'> =>
    this.ajax
      .ajaxGetWithErr(address`${serverUrl.web}/api/rir/company/assets/validate/vin/${vin}`)
      .pipe(map(reply => (replyText(reply) === 'available' ? 'taken' : 'free')));
  add = (record: CompanyAssetRecord): Observable<Result> =>
    this.ajax.ajaxPutMethod(`${serverUrl.web}/api/rir/company/assets`, JSON.stringify(record)).pipe(
      map(reply => resultOf(reply, says(reply, 'persisted'))),
      tap(result => {
        const { vin, plateNo, imeiNo: imei, companyID: companyId } = record;
        if (result === 'done') this.lists.add({ vin, plateNo, imei, companyId, subscribe: 'true' });
      }),
    );
}
