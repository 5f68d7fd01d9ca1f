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

/** The server keeps employees as it keeps vehicles. */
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

  /** The employees with their groups, which many screens share. */
  groups = () => this.ajax.groupService();

  /** What people can work as. */
  types = inject(VehicleListsApi).employeeTypes;

  /** The id for somebody new, or null where none can be had. */
  newId = (): Observable<string | null> =>
    this.ajax
      .ajaxGetWithString(address`${serverUrl.web}/site/generateVin?companyID=${this.session.company()}`)
      .pipe(map(reply => textOf(reply).trim() || null));

  /** These answer whether the server did it. */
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

  /** The reply's only word tells, whatever its name is. */
  private send = (name: string, body: unknown): Observable<boolean> =>
    this.ajax.ajaxPostWithString(`${serverUrl.web}/VehicleController/${name}`, body, 'slow').pipe(
      map(reply => {
        const answer = parsed<unknown>(reply, null);
        return isRecord(answer) && Object.values(answer).join() === 'persisted';
      }),
    );
}
