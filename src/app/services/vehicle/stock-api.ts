/*
 * Reads and changes a company's devices and SIM cards through the server. Lists, catalogues and
 * availability checks each have a private helper that turns the reply into rows, a lookup or a
 * verdict. Saving builds a record from the entries and the sender, posts it, and reduces the reply
 * to a boolean. Company and user are read from the session when a method is called, so an
 * observable that is kept goes on using those of that moment.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, isRecord, parsed, rowsOf, says, textsOf, wentThrough } from '../../domain/reply';
import { textOf, withoutBlanks } from '../../domain/text';
import { type DeviceEntries, deviceRecord, type SimEntries, simCardRecord } from '../../domain/stock';
import type { DeviceInventoryRow, SimInventoryRow } from '../../interfaces/stock';
import { AjaxService } from '../ajax.service';
import { Session } from '../session';

/**
 * The fallback object has no status, so a reply that falls back to it counts as not done in the
 * calls below.
 */
const deviceStatusOf = (reply: unknown) => parsed<{ deviceStatus?: string }>(reply, {}).deviceStatus;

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

  /** Whether the company has a card of this number already. "reload": the page has to be loaded again. */
  checkSim(no: string): Observable<'free' | 'taken' | 'reload' | 'away'> {
    const simCard = withoutBlanks(no);
    const url = address`${serverUrl.web}/DCFramework/checkSimAvailabilty?simCard=${simCard}&corpId=${this.session.company()}`;
    // An object is a refusal. Its reason is dropped here, since for a card it only means that the
    // number is taken; the other answers are texts and pass unchanged.
    return this.check(url).pipe(map(answer => (typeof answer === 'object' ? 'taken' : answer)));
  }
  /** Whether the device can be added. If not, the server gives the reason in its own words. */
  checkImei(imei: string) {
    const company = this.session.company();
    return this.check(
      address`${serverUrl.web}/DCFramework/getimeiNoValidation?imeiNo=${imei.trim()}&corpId=${company}`,
    );
  }
  /**
   * Both checks share this. The empty reply and the two known words are sorted out first; whatever
   * else the server writes is taken as its reason for refusing, so a new status word would reach
   * the user as a refusal.
   */
  private check = (url: string): Observable<'free' | { refused: string } | 'reload' | 'away'> =>
    this.ajax.ajaxGetWithString(url).pipe(
      map(reply => {
        if (!reply) return 'away';
        // This is the good answer: "notavailable" means that the number is not in the stock yet
        // and may be added.
        if (reply === 'notavailable') return 'free';
        return reply === 'key missing' ? 'reload' : { refused: reply };
      }),
    );

  // These calls, and those that delete, emit whether the server did it.
  saveSim = (card: SimEntries, changed: readonly string[], row?: SimInventoryRow): Observable<boolean> =>
    this.send('addSimCard', simCardRecord(card, this.sender(), changed, row)).pipe(
      map(reply => says(reply, 'successfully inserted-->')),
    );
  /**
   * A new device has no earlier row and no changed entries, hence the empty list. The server
   * confirms it with "persisted", but a change with "updated".
   */
  addDevice = (device: DeviceEntries): Observable<boolean> =>
    this.send('getAddDeviceDetails', deviceRecord(device, this.sender(), [])).pipe(
      map(reply => deviceStatusOf(reply) === 'persisted'),
    );
  changeDevice = (device: DeviceEntries, changed: readonly string[], row: DeviceInventoryRow): Observable<boolean> =>
    this.send('getEditDeviceDetails', deviceRecord(device, this.sender(), changed, row)).pipe(
      map(reply => deviceStatusOf(reply) === 'updated'),
    );

  /**
   * As a function, it gives each record the company and user at the time of sending, not those
   * from when the service was created.
   */
  private sender = () => ({ company: this.session.company(), user: this.session.user() });
  private send = (name: string, record: object) =>
    this.ajax.ajaxPostWithString(`${serverUrl.web}/DCFramework/${name}`, record);

  /**
   * The company is sent as the branch too. The row's keys contain blanks, hence the brackets.
   */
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

  /**
   * Uses another request method than deleteDevice, but judges the reply in the same way.
   */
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

  /**
   * A failed reply gives null, so a caller can tell it from an empty catalogue. A reply that is no
   * record is read as {}, which for the makers yields an empty object.
   */
  private catalogue = <T>(url: string, read: (reply: Record<string, unknown>) => T) =>
    this.ajax.ajaxGet<object>(url).pipe(map(reply => (isFailure(reply) ? null : read(isRecord(reply) ? reply : {}))));

  /** Replaces the server's mark for a row's state by the word for it. */
  private list<Row extends { warrantyExpiry?: string }>(url: string): Observable<Row[] | null> {
    // Just the text 'true' gives "suspend"; 'false' and a missing value both give "active".
    const word = ({ warrantyExpiry }: Row) => ({ warrantyExpiry: warrantyExpiry === 'true' ? 'suspend' : 'active' });
    // `{ ...row }` takes several times as long for thousands of rows
    const named = (row: Row) => Object.assign({}, row, word(row));
    // The word is assigned last, so it overwrites warrantyExpiry, and in a new object, so the
    // received row stays as it was. Without rows the result is null, not an empty list.
    return this.ajax.ajaxGetJson<Row[]>(url).pipe(map(reply => rowsOf(reply)?.map(named) ?? null));
  }
}
