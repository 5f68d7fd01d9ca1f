import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import type { SiteVehicleRecord } from '../../domain/short-records';
import { isRecord, type Result, resultOf, rowsOf, says, textsOf, wentThrough } from '../../domain/reply';
import type { ImeiAssignmentRecord } from '../../interfaces/short-records';
import type { InventoryDeviceReply } from '../../interfaces/stock';
import type {
  CompanyAdminRequest,
  DeviceValidationReply,
  FleetManagerRecord,
  InventoryDeviceRecord,
  InventoryDeviceRequest,
} from '../../interfaces/vehicle-creation';
import { AjaxService } from '../../services/ajax.service';
import type { StepResult } from '../../services/chain';
import { DealerDevices } from '../../services/dealer/dealer-devices';
import { Dealer } from '../../services/sessions/dealer';

const recordOf = <T extends object>(reply: unknown) =>
  isRecord(reply) && Object.keys(reply).length ? (reply as Partial<T>) : null;

/** The server calls of the vehicle form. Lists and records are null if they could not be loaded. */
@Injectable({ providedIn: 'root' })
export class VehicleCreationApi {
  private readonly ajax = inject(AjaxService);
  private readonly dealer = inject(Dealer);
  private readonly lists = inject(DealerDevices);

  /** The ids of the dealer's customers. */
  companies = () => this.texts(address`${serverUrl.web}/global/getdealercompanylist?suffix=${this.dealer.suffix()}`);
  /** The IMEIs of the dealer's stock. */
  stock = () => this.texts(address`${serverUrl.web}/global/getdealerimeilist?suffix=${this.dealer.suffix()}`);
  contacts = () =>
    this.ajax
      .ajaxGet<{ contact?: unknown; companyId?: string }[]>(
        address`${serverUrl.web}/global/getdealercontactlist?suffix=${this.dealer.suffix()}`,
      )
      .pipe(map(rowsOf));

  /** A device as it is listed in the dealer's stock. */
  device = (imei: string) =>
    this.ajax
      .ajaxGetJson<InventoryDeviceRecord>(address`${serverUrl.web}/global/getInventorydevice?imeiNo=${imei}`)
      .pipe(map(recordOf<InventoryDeviceRecord>));
  validate = (company: string, imei: string, sim: string) =>
    this.ajax
      .ajaxGet<DeviceValidationReply>(
        address`${serverUrl.web}/device/validate/info?companyId=${company}&imeiNo=${imei}&simcardNo=${sim}`,
      )
      .pipe(map(recordOf<DeviceValidationReply>));

  addManager = (record: FleetManagerRecord) => this.login('newFleetCreation', record);
  addAdmin = (record: CompanyAdminRequest) => this.login('companyCreation', record);
  /** Adds a new device to the dealer's stock. */
  addDevice = (record: InventoryDeviceRequest): Observable<StepResult> =>
    this.post<InventoryDeviceReply>('/simcard/company/branch/inventory', record).pipe(
      map(reply => {
        if (!reply) return 'away';
        if (reply.result === 'persisted successfully') return 'done';
        if (reply.simCardNo === 'NotAvailable') return { refused: 'sim card not available' };
        if (reply.imeiNo === 'exists') return { refused: 'imeiNo already available' };
        return reply.simCardNo === 'exists' ? { refused: 'simCardNo already exists' } : 'refused';
      }),
    );
  assign = (record: ImeiAssignmentRecord) =>
    this.post<{ devicestatus?: string }>('/simcard/assignimei', [record]).pipe(
      map(reply => reply?.devicestatus === 'persisted'),
      tap(done => {
        if (done) this.lists.remove({ imei: record.imei });
      }),
    );
  addVehicle = (record: SiteVehicleRecord): Observable<Result> =>
    this.ajax.ajaxPostWithString(serverUrl.web + '/site/add/vehicle', record).pipe(
      map(reply => resultOf(reply, says(reply, 'persisted'))),
      tap(result => {
        const { vin, plateNo, imeiNo: imei, companyID: companyId } = record;
        if (result === 'done') this.lists.add({ vin, plateNo, imei, companyId, subscribe: 'true' });
      }),
    );
  /** Has the server configure a device that is new in its vehicle. */
  sendFirstCommands = (imei: string) =>
    this.ajax.ajaxGet(address`${serverUrl.web}/device/initial/smsCommands?imeiNo=${imei}`);

  private post = <T extends object>(path: string, record: object) =>
    this.ajax.ajaxPostWithBody<T>(serverUrl.web + path, record).pipe(map(recordOf<T>));
  /**
   * Creates a login. If the server does not confirm it, sends the request a second time: the answer to the first may
   * have been lost, and the server never creates the same name twice.
   */
  private login(name: string, record: object) {
    const ask = this.ajax.ajaxPostMethod(`${serverUrl.web}/global/${name}`, record).pipe(map(wentThrough));
    return ask.pipe(switchMap(done => (done ? of(done) : ask)));
  }
  private texts = (url: string): Observable<string[] | null> => this.ajax.ajaxGet(url).pipe(map(textsOf));
}
