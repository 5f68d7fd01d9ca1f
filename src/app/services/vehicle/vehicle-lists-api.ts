import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { entryText, isFailure, isRecord, rowsOf } from '../../domain/reply';
import { textOf } from '../../domain/text';
import { AjaxService } from '../ajax.service';
import { Preferences } from '../lists/preferences';
import { Session } from '../session';

interface FreeDriver {
  operatorID: string;
  name: string;
}

/** The texts of a list, trimmed and without duplicates. */
const textsOf = (list: unknown, spelt = (text: string) => text): string[] => [
  ...new Set(Array.isArray(list) ? list.map(text => spelt(entryText(text).trim())).filter(Boolean) : []),
];

/** All years from the first to the last; none if the range can't be read. */
const yearsOf = (range: unknown): string[] => {
  const [from = 1, to = 0] = /^\s*(\d{4})\s*-\s*(\d{4})\s*$/.exec(textOf(range))?.slice(1).map(Number) ?? [];
  return Array.from({ length: Math.max(0, to - from + 1) }, (_, i) => String(from + i));
};

/** The lists to choose from in a vehicle's form. A list is null if the server did not answer. */
@Injectable({ providedIn: 'root' })
export class VehicleListsApi {
  private readonly ajax = inject(AjaxService);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  /** The IMEIs of the devices that no vehicle carries. */
  devices = (): Observable<string[] | null> =>
    this.ajax
      .ajaxPostWithBody<{ imeiNo: string }[]>(`${serverUrl.web}/VehicleController/UnUsedDevice`, {
        companyID: this.session.company(),
      })
      .pipe(
        map(
          reply =>
            rowsOf(reply)
              ?.map(({ imeiNo }) => textOf(imeiNo))
              .filter(Boolean) ?? null,
        ),
      );

  /** The drivers that no vehicle has. */
  drivers = (): Observable<FreeDriver[] | null> =>
    this.ajax.ajaxPostWithBody<FreeDriver[]>(`${serverUrl.web}/VehicleController/UnUsedOperator`, this.branch()).pipe(
      map(reply => {
        const drivers = rowsOf(reply)?.map(row => ({ operatorID: textOf(row.operatorID), name: textOf(row.name) }));
        return drivers?.filter(({ operatorID }) => operatorID) ?? null;
      }),
    );

  makesAndModels = () =>
    this.get(`${serverUrl.web}/VehicleController/getAllVehicleModelAndType`, reply => {
      const { type, model } = isRecord(reply) ? reply : {};
      return { makes: textsOf(type), models: textsOf(model, text => text.toUpperCase()) };
    });

  /** The model years that the company chooses from. */
  years = () => this.preference('vehicleYears', reply => yearsOf(isRecord(reply) && reply['year']));

  /** The labels for digital inputs and outputs. */
  inputLabels = () => this.get(`${serverUrl.web}/sensor/Generalparam/Analog`, reply => textsOf(reply));

  /** The server has it read with each form; nothing shows its answer yet. */
  analogInfo = () =>
    this.ajax.ajaxPostMethod<unknown>(`${serverUrl.web}/VehicleController/AnalogInfo`, JSON.stringify(this.branch()));

  /** The makers of devices. */
  deviceMakers = () => this.preference('manufactures', list => textsOf(list));
  /** Each maker's models. */
  deviceModels = () =>
    this.preference('dealerModel', reply => {
      const makers = Object.entries(isRecord(reply) ? reply : {});
      return Object.fromEntries(makers.map(([maker, models]) => [maker, textsOf(models)]));
    });
  /** What the company's vehicles can be: "CAR". */
  assetTypes = () => {
    const company = this.session.company();
    const user = this.session.user();
    return this.get(address`${serverUrl.web}/device/assettype?companyId=${company}&userId=${user}`, textsOf);
  };
  /** The jobs of employees. */
  employeeTypes = () =>
    this.preference(
      'EmployeeTypes',
      reply =>
        rowsOf(reply as { label: unknown; value: unknown }[])?.map(({ label, value }) => ({
          label: textOf(label),
          value: textOf(value),
        })) ?? null,
    );
  /** The user names of a company's fleet managers. */
  fleetManagers = (company = this.session.company()) =>
    this.get(address`${serverUrl.web}/user/fleetmanager?companyId=${company}&branchId=${company}`, reply =>
      textsOf(rowsOf(reply as { fleetManager?: string }[])?.map(({ fleetManager }) => fleetManager)),
    );

  private branch() {
    const company = this.session.company();
    return { companyID: company, branchID: company };
  }
  private preference = <T>(key: string, read: (reply: unknown) => T): Observable<T | null> =>
    this.preferences.get(key).pipe(map(reply => (isFailure(reply) ? null : read(reply))));
  private get = <T>(url: string, read: (reply: unknown) => T): Observable<T | null> =>
    this.ajax.ajaxGet<unknown>(url).pipe(map(reply => (isFailure(reply) ? null : read(reply))));
}
