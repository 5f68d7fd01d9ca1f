import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, isRecord, rowsOf, textsOf, wentThrough } from '../../domain/reply';
import { textOf, withoutBlanks } from '../../domain/text';
import { type DeviceEntries, deviceRecord, type SimEntries, simCardRecord } from '../../domain/stock';
import type { DeviceInventoryRow, SimInventoryRow } from '../../interfaces/stock';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/** The company's stock of devices and SIM cards. */
@Injectable({ providedIn: 'root' })
export class StockApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  devices = () =>
    this.list<DeviceInventoryRow>(
      address`${serverUrl.web}/DCFramework/getDeviceDetails?compId=${this.session.company()}`,
    );
  sims = () =>
    this.list<SimInventoryRow>(
      address`${serverUrl.web}/DCFramework/getSimCardDetails?compId=${this.session.company()}`,
    );

  /** Maker to models. */
  deviceCatalogue = () =>
    this.catalogue(
      address`${serverUrl.web}/DCFramework/getDeviceModelsAndManufactureName?compId=${this.session.company()}`,
      makers => Object.fromEntries(Object.entries(makers).map(([maker, models]) => [maker, textsOf(models) ?? []])),
    );
  /** Providers and plans. */
  simCatalogue = () =>
    this.catalogue(`${serverUrl.web}/DCFramework/getSimCardModels`, ({ manufacturer, model }) => ({
      manufacturer: textsOf(manufacturer) ?? [],
      model: textsOf(model) ?? [],
    }));
  /** The numbers of cards that no device holds. */
  freeSims = () =>
    this.ajax
      .ajaxGet<SimInventoryRow[]>(
        address`${serverUrl.web}/DCFramework/getUnusedSimCard?compId=${this.session.company()}`,
      )
      .pipe(
        map(reply =>
          rowsOf(reply)
            ?.map(({ simCardNo }) => textOf(simCardNo))
            .filter(Boolean),
        ),
      );

  /** "notavailable" says that the company has no card of this number yet. */
  checkSim(no: string) {
    const simCard = withoutBlanks(no);
    const company = this.session.company();
    return this.ajax.ajaxGetWithString(
      address`${serverUrl.web}/DCFramework/checkSimAvailabilty?simCard=${simCard}&corpId=${company}`,
    );
  }
  /** "notavailable" says that the device can be added; another text tells why not. */
  checkImei(imei: string) {
    const company = this.session.company();
    return this.ajax.ajaxGetWithString(
      address`${serverUrl.web}/DCFramework/getimeiNoValidation?imeiNo=${imei.trim()}&corpId=${company}`,
    );
  }

  saveSim = (card: SimEntries, changed: readonly string[], row?: SimInventoryRow) =>
    this.send('addSimCard', simCardRecord(card, this.sender(), changed, row));
  addDevice = (device: DeviceEntries) => this.send('getAddDeviceDetails', deviceRecord(device, this.sender(), []));
  changeDevice = (device: DeviceEntries, changed: readonly string[], row: DeviceInventoryRow) =>
    this.send('getEditDeviceDetails', deviceRecord(device, this.sender(), changed, row));

  private sender = () => ({ company: this.session.company(), user: this.session.user() });
  private send = (name: string, record: object) =>
    this.ajax.ajaxPostWithString(`${serverUrl.web}/DCFramework/${name}`, record);

  deleteDevice(device: DeviceInventoryRow): Observable<boolean> {
    const company = this.session.company();
    return this.ajax
      .ajaxPostWithString(`${serverUrl.web}/DCFramework/deleteDeviceDetails`, {
        IMEIno: device['IMEI Number'],
        branchID: company,
        compnyID: company,
        simNo: device['SIM Card Number'],
        user: this.session.user(),
        macIp: '',
      })
      .pipe(map(wentThrough));
  }

  deleteSim({ simCardNo }: SimInventoryRow): Observable<boolean> {
    const company = this.session.company();
    return this.ajax
      .ajaxDeleteWithBody(`${serverUrl.web}/DCFramework/deleteSimCard`, {
        compnyID: company,
        branchID: company,
        user: this.session.user(),
        simCardNo,
        macIp: '',
      })
      .pipe(map(wentThrough));
  }

  private catalogue = <T>(url: string, read: (reply: Record<string, unknown>) => T) =>
    this.ajax.ajaxGet<object>(url).pipe(map(reply => (isFailure(reply) ? null : read(isRecord(reply) ? reply : {}))));

  /** Replaces the server's mark for a row's state by the word for it. */
  private list<Row extends { warrantyExpiry?: string }>(url: string): Observable<Row[] | null> {
    const word = ({ warrantyExpiry }: Row) => ({ warrantyExpiry: warrantyExpiry === 'true' ? 'suspend' : 'active' });
    // `{ ...row }` takes several times as long for thousands of rows
    const named = (row: Row) => Object.assign({}, row, word(row));
    return this.ajax.ajaxGetJson<Row[]>(url).pipe(map(reply => rowsOf(reply)?.map(named) ?? null));
  }
}
