import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { withNames } from '../../domain/employees';
import { isRecord, parsed, rowsOf } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { EmployeeDisplayRow } from '../../interfaces/employees';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';

/** The company's employees. The server keeps them as if they were vehicles. */
@Injectable({ providedIn: 'root' })
export class EmployeesApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  list(): Observable<EmployeeDisplayRow[] | null> {
    const company = this.session.company();
    return this.ajax
      .ajaxPostWithBody<EmployeeDisplayRow[]>(`${serverUrl.web}/VehicleController/getVehicleDetails`, {
        companyId: company,
        branchId: company,
        userId: this.session.user(),
        dcName: 'vehicleDisplayForEmpShift',
      })
      .pipe(map(reply => rowsOf(reply)?.map(withNames) ?? null));
  }

  /** Loads the employees with their groups into `storageVariable`, where many screens read them. */
  groups = () => this.ajax.groupService();

  /** The jobs that employees can have. */
  types = inject(VehicleListsApi).employeeTypes;

  /** An id for a new employee; null if the server gave none. */
  newId = (): Observable<string | null> =>
    this.ajax
      .ajaxGetWithString(address`${serverUrl.web}/site/generateVin?companyID=${this.session.company()}`)
      .pipe(map(reply => textOf(reply).trim() || null));

  /** These calls emit whether the server did it. */
  add = (record: object) => this.send('addvehdetails', record);
  edit = (record: object) => this.send('editvehdetails', record);
  remove({ vin, WorkZone, ShiftIds, EmployeeName, DeviceIMEINo }: EmployeeDisplayRow) {
    const company = this.session.company();
    const employee = {
      companyID: company,
      branchID: company,
      emailId: this.session.user(),
      vin,
      freeForm: WorkZone,
      shift: ShiftIds,
      plateNo: EmployeeName,
      imeiNo: DeviceIMEINo,
      effFrom: '',
    };
    return this.send('delvehdetails', [employee]);
  }

  /** Sends a request. The reply is a record with a single word, whose key differs from call to call. */
  private send = (name: string, body: unknown): Observable<boolean> =>
    this.ajax.ajaxPostWithString(`${serverUrl.web}/VehicleController/${name}`, body, 'slow').pipe(
      map(reply => {
        const answer = parsed<unknown>(reply, null);
        return isRecord(answer) && Object.values(answer).join() === 'persisted';
      }),
    );
}
