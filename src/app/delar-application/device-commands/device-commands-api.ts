import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { settings } from '../../../environments/settings';
import { address } from '../../domain/address';
import { deviceCommand } from '../../domain/device-command';
import { isFailure, plainText, rowsOf } from '../../domain/reply';
import type { CatalogueCommand, CommandedVehicle } from '../../interfaces/commands';
import type { CompanyVehicleRow } from '../../interfaces/dealer';
import { AjaxService } from '../../services/ajax.service';
import { Preferences } from '../../services/lists/preferences';

/**
 * The lists from which dealers choose a command, and the call that sends it. A list is null if it could not be loaded.
 */
@Injectable({ providedIn: 'root' })
export class DeviceCommandsApi {
  private readonly ajax = inject(AjaxService);
  private readonly preferences = inject(Preferences);

  /** The commands that each device model knows. Some servers list only their texts. */
  catalogue = () => this.preferences.table<readonly (CatalogueCommand | string)[]>('commands');

  /** A company's vehicles. The server has two lists of them, and some vehicles are only in the second one. */
  vehicles = (companyid: string): Observable<CommandedVehicle[] | null> =>
    this.list(address`${serverUrl.web}/api/rir/superadmin/company/assets/${JSON.stringify({ companyid })}`).pipe(
      switchMap(found => (found?.length === 0 ? this.getVehiclelist(companyid) : of(found))),
    );
  private getVehiclelist = (company: string) =>
    this.list(address`${serverUrl.web}/global/getlistofvehiclesinfo?companyId=${company}`);
  /** The two lists have different names for the plate. Vehicles without a device are left out. */
  private list = (url: string) =>
    this.ajax.ajaxGet<(CommandedVehicle & Pick<CompanyVehicleRow, 'plateno'>)[]>(url).pipe(
      map(
        reply =>
          rowsOf(reply)
            ?.filter(({ imei }) => imei)
            .map(({ plateno, plateNo = plateno ?? undefined, ...row }) => ({ ...row, plateNo })) ?? null,
      ),
    );

  /** Emits whether the server passes the command on to the device. */
  send({ imei, devicetype, model }: CommandedVehicle, command: string): Observable<boolean> {
    const request = deviceCommand({ imeiNo: imei, make: devicetype, model }, command, settings.commandPassword);
    return this.ajax
      .ajaxPostMethod(serverUrl.Admin + '/api/device/command', request, 'slow')
      .pipe(map(reply => isFailure(reply) && !!reply && ['pending', 'Sended'].includes(plainText(reply) ?? '')));
  }
}
