import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, take } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, isRecord, parsed, replyText, type Result, resultOf, rowsOf, textsOf } from '../../domain/reply';
import type { SiteVehicleRecord } from '../../domain/short-records';
import { textOf } from '../../domain/text';
import type {
  AssetLocationReply,
  AssetLocationRequest,
  FleetAssetCard,
  ImeiCheckReply,
  ImeiDetailsReply,
  InventoryDeviceRecord,
  VehicleInfoUpdateRecord,
} from '../../interfaces/fleet-form';
import type { ImeiAssignmentRecord } from '../../interfaces/short-records';
import type { InventoryDeviceReply } from '../../interfaces/stock';
import { AjaxService } from '../../services/ajax.service';
import type { StepResult } from '../../services/chain';
import { Session } from '../../services/session';
import type { FleetEntries, StockDevice } from './entries';

/**
 * What the server says about an IMEI: its device is free, is in a vehicle, is not in stock yet, or is refused; or the
 * answer is not clear.
 */
export interface ImeiAnswer {
  state: 'free' | 'taken' | 'new' | 'refused' | 'unclear';
  device?: StockDevice;
}
const STATES: Readonly<Record<string, ImeiAnswer['state']>> = {
  'Imei Available': 'free',
  'Imei Already Available': 'taken',
  'Imei Not Available': 'new',
  Error: 'refused',
};

/** What became of a new device that was sent to the stock. */
export function stocked(reply: unknown): StepResult {
  if (isFailure(reply)) return 'away';
  const { result, imeiNo, simCardNo } = parsed<InventoryDeviceReply>(reply, { result: 'error' });
  if (result === 'persisted successfully') return 'done';
  if (result === 'error') return 'refused';
  if (imeiNo === 'exists') return { refused: 'Imei number already exists' };
  if (simCardNo === 'exists') return { refused: 'Sim number already exists' };
  return { refused: 'Please check the sim number' };
}

/** The result of a deletion, which the server tells in plain text. */
export function removed(reply: unknown): { done?: boolean; tell: string } {
  const said = isFailure(reply) || typeof reply === 'string' ? replyText(reply) : '';
  if (said === 'Operator is already Associated') return { tell: 'Associated operator cannot be deleted' };
  return said ? { done: true, tell: 'Deleted successfully' } : { tell: 'Error in deleting' };
}

/** The company's vehicles, with the calls that phones use to list, add and change them. */
@Injectable({ providedIn: 'root' })
export class FleetApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  cards(): Observable<FleetAssetCard[] | null> {
    const company = this.session.company();
    const user = this.session.user();
    return this.ajax
      .ajaxGet<FleetAssetCard[]>(address`${serverUrl.web}/api/rir/company/assets/info/${company}/${user}`)
      .pipe(map(rowsOf<FleetAssetCard>));
  }

  vehicles = () => this.cards().pipe(map(cards => cards && cards.map(({ vin, imeiNo: imei }) => ({ vin, imei }))));

  /** The IMEI numbers of the devices that are in no vehicle. */
  freeDevices = (): Observable<string[] | null> =>
    this.ajax
      .ajaxGetWithString(`${serverUrl.web}/simcard/get/imei/list`)
      .pipe(map(text => textsOf(parsed<unknown>(text, null))));

  /** Emits null if the server did not answer. */
  check = (imeiNo: string): Observable<ImeiAnswer | null> =>
    this.ajax.ajaxPostWithString(`${serverUrl.web}/device/validate/imei`, { imeiNo }).pipe(
      map(text => {
        if (isFailure(text)) return null;
        const { message = '', ...reply } = parsed<ImeiCheckReply>(text, {});
        const state = (Object.hasOwn(STATES, message) && STATES[message]) || 'unclear';
        const { simcardNo, provider, deviceManufacturer, deviceModel } = reply;
        const device = { simNo: textOf(simcardNo), provider, maker: deviceManufacturer, model: deviceModel };
        return state === 'free' ? { state, device } : { state };
      }),
    );

  /** Adds a new device to the stock. */
  stock({ imei, maker = '', model = '', provider = '', simNo = '' }: FleetEntries): Observable<StepResult> {
    const device = { manufactureName: maker, modelName: model, providerName: provider, simNo };
    const record: InventoryDeviceRecord = { imei, imeiNo: imei, ...device, dealerId: '3' };
    return this.ajax.ajaxPostWithBody<string>(`${serverUrl.web}/device/branch/inventory`, record).pipe(map(stocked));
  }

  /** A device as it is listed in the stock; null if the server sends nothing about it. */
  details = (imeiNo: string): Observable<StockDevice | null> =>
    this.ajax.ajaxPostWithBody<ImeiDetailsReply>(`${serverUrl.web}/device/getimeiDetails`, { imeiNo }).pipe(
      map(reply => {
        if (isFailure(reply) || !isRecord(reply) || !Object.keys(reply).length) return null;
        const { simCardNo, provider, manufacturerName, modelName } = reply as ImeiDetailsReply;
        return { simNo: textOf(simCardNo), provider, maker: manufacturerName, model: modelName };
      }),
    );

  /** Gives a device of the stock to the company. */
  assign = (record: ImeiAssignmentRecord): Observable<Result> =>
    this.ajax
      .ajaxPostWithBody<{ devicestatus?: string }>(`${serverUrl.web}/simcard/assignimei`, [record])
      .pipe(map(reply => resultOf(reply, isRecord(reply) && reply['devicestatus'] === 'persisted')));
  create = (record: SiteVehicleRecord): Observable<Result> =>
    this.ajax
      .ajaxPostWithString(`${serverUrl.web}/site/add/vehicle`, record)
      .pipe(map(reply => resultOf(reply, reply === 'persisted')));
  /**
   * Changes a vehicle. Emits whether the server did it. The answer comes letter by letter, and its first one tells: "U"
   * for "Updated".
   */
  update = (record: VehicleInfoUpdateRecord): Observable<boolean> =>
    this.ajax.ajaxPostWithErrorBody(`${serverUrl.web}/site/update/vehicleinfo`, record).pipe(
      take(1),
      map(text => text.startsWith('U')),
      catchError(() => of(false)),
    );

  locate = (request: AssetLocationRequest): Observable<AssetLocationReply> =>
    this.ajax
      .ajaxPostWithBody<string>(`${serverUrl.web}/device/addassetlocation`, request)
      .pipe(map(reply => parsed<AssetLocationReply>(reply, {})));

  remove({ vin, plateNo, imeiNo, operator }: FleetAssetCard) {
    const company = this.session.company();
    const user = this.session.user();
    return this.ajax
      .ajaxDeleteWithBody(`${serverUrl.web}/site/delete/vehicle`, {
        companyID: company,
        branchID: company,
        emailId: user,
        vin,
        plateNo,
        imeiNo,
        operatorId: operator || '-NA-',
        effFrom: 'AM',
      })
      .pipe(map(removed));
  }
}
