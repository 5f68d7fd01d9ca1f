import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { isFailure, isRecord, rowsOf } from '../domain/reply';
import type { VehicleDetailsRecord } from '../domain/vehicle-record/record';
import type { CalibrationReply, VehicleDisplayRow } from '../interfaces/vehicle-record';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';

/** The analogue inputs to ask about: the device's pin and the name of each. */
const ANALOG = '9-Analog input 1,10-Analog input 2,11-Analog input 3,19-Analog input 4';

/** The company's list of vehicles. */
@Injectable({ providedIn: 'root' })
export class VehiclesApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  /** The list of vehicles, with "Active" or "Suspend" in place of the server's "true" or "false". */
  vehicles(): Observable<VehicleDisplayRow[] | null> {
    const company = this.session.company();
    // changes the rows in place: copying thousands takes long, and nothing else uses them yet
    const word = (row: VehicleDisplayRow) =>
      Object.assign(row, { warrantyExpiry: row.warrantyExpiry === 'true' ? 'Suspend' : 'Active' });
    return this.ajax
      .ajaxPostMethod<VehicleDisplayRow[]>(`${serverUrl.web}/VehicleController/getVehicleDetails`, {
        branchId: company,
        companyId: company,
        dcName: 'vehicleDisplay',
        userId: this.session.user(),
      })
      .pipe(map(reply => rowsOf(reply)?.map(word) ?? null));
  }

  /** Loads the vehicles with their groups into `storageVariable`, where many screens read them. */
  groups = () => this.ajax.groupService();

  /** The calibration of a vehicle's analogue inputs. */
  calibration(vin: string): Observable<CalibrationReply | null> {
    const asked = `{ "Vin": ${vin}, "Status": "${ANALOG}" }`;
    return this.ajax.ajaxGet<CalibrationReply>(address`${serverUrl.web}/sensor/fuelconfig/${asked}`).pipe(
      map(reply => {
        if (isFailure(reply)) return null;
        return isRecord(reply) ? reply : {};
      }),
    );
  }

  /** These calls emit whether the server did it. */
  add = (record: VehicleDetailsRecord) => this.send('addvehdetails', record, 'response');
  edit = (record: VehicleDetailsRecord) => this.send('editvehdetails', record);
  /** Each record is sent as a JSON text inside the list. */
  editMany = (records: readonly string[]) => this.send('multieditvehdetails', records);
  remove(rows: readonly VehicleDisplayRow[]): Observable<boolean> {
    const company = this.session.company();
    const user = this.session.user();
    const vehicles = rows.map(row => ({
      companyID: company,
      branchID: company,
      emailId: user,
      vin: row['Vehicle Number'],
      plateNo: row['Plate Number'],
      imeiNo: row['IMEI Number'],
      operatorId: row.OperatorId,
      effFrom: row.effFrom,
      macIp: '',
    }));
    return this.send('delvehdetails', vehicles);
  }

  private send = (name: string, body: unknown, word = 'jsonfinalstatus') =>
    this.ajax
      .ajaxPostMethod<Record<string, unknown>>(`${serverUrl.web}/VehicleController/${name}`, body, 'slow')
      .pipe(map(reply => isRecord(reply) && reply[word] === 'persisted'));
}
