import { inject, Injectable } from '@angular/core';
import { settings } from '../../../environments/settings';
import { GridFilterApi } from '../../components/grid-filter/grid-filter-api';
import {
  bothNames,
  type EmployeeEntries,
  type EmployeeField,
  type EmployeeLists,
  employeeRecord,
  type EmployeeSender,
  restDays,
} from '../../domain/employees';
import { dayText, WEEK_DAYS } from '../../domain/week-days';
import type { EmployeeDisplayRow } from '../../interfaces/employees';
import { answerOf } from '../../services/answer-of';
import { FleetStore } from '../../services/fleet-store';
import { Session } from '../../services/session';
import { AlertSave } from '../../services/vehicle/alert-save';
import { CacheRefresh } from '../../services/vehicle/cache-refresh';
import { ShiftsApi } from '../shift-details/shifts-api';
import { EmployeesApi } from './employees-api';

/** An employee, with the lists that a row refers to. */
export interface StoredEmployee {
  row: EmployeeDisplayRow;
  lists: EmployeeLists;
}

/** Saves and deletes employees, and updates what depends on them. The methods resolve to whether it worked. */
@Injectable({ providedIn: 'root' })
export class EmployeeSave {
  private readonly api = inject(EmployeesApi);
  private readonly people = inject(GridFilterApi);
  private readonly shifts = inject(ShiftsApi);
  private readonly rules = inject(AlertSave);
  private readonly caches = inject(CacheRefresh);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);

  /** `id` is the new employee's id, if there is one already. Otherwise the server gives one. */
  async add(entered: EmployeeEntries, lists: EmployeeLists, id?: string | null): Promise<boolean> {
    const vin = id || (await answerOf(this.api.newId()));
    if (!vin) return false;
    const record = employeeRecord(entered, { vin }, lists, this.sender());
    if (!(await answerOf(this.api.add(record)))) return false;
    this.watchBattery(vin, bothNames(entered));
    this.tell(vin);
    return true;
  }

  /** All employees as they are stored now. Null if something did not load. */
  async read(): Promise<StoredEmployee[] | null> {
    const [rows, managers, managersOf, shifts] = await Promise.all([
      answerOf(this.api.list()),
      answerOf(this.people.managers()),
      answerOf(this.people.associations()),
      answerOf(this.shifts.list()),
    ]);
    if (!rows || !managers || !managersOf || !shifts) return null;
    return rows.map(row => ({ row, lists: { managers, managersOf, shifts } }));
  }

  async edit(
    entered: EmployeeEntries,
    changed: readonly EmployeeField[],
    { row, lists }: StoredEmployee,
  ): Promise<boolean> {
    // somebody else may have ticked "None" meanwhile, or the user in place of a day that was added
    const days = restDays(entered.restDays, entered.restDays);
    const record = employeeRecord({ ...entered, restDays: days }, { vin: row.vin, row, changed }, lists, this.sender());
    const saved = await answerOf(this.api.edit(record), false);
    if (saved) this.tell(row.vin);
    return saved;
  }

  async remove(row: EmployeeDisplayRow): Promise<boolean> {
    const gone = await answerOf(this.api.remove(row), false);
    if (gone) this.fleet.refresh();
    if (gone && this.session.vehicle()?.vin === row.vin) this.session.choose(null);
    return gone;
  }

  /** Updates zones and live data in the background. */
  private tell(vin: string) {
    this.caches.zones([vin]);
    this.fleet.refresh();
  }

  /** Adds an alert rule for the employee's battery: with an empty battery, nobody would know where the employee is. */
  private watchBattery(vin: string, plateNo: string) {
    const off = { throughSMS: '0', throughSMS1: '0', throughEmail: '0', throughEmail1: '0' } as const;
    this.rules
      .add({
        ...this.rules.sender(),
        time: '0:00_23:59',
        vehicleDatas: [{ vin, plateNo }],
        days: dayText(WEEK_DAYS),
        alerttype: 'LowBattery',
        validity: '2',
        status: '1',
        ...off,
        interval: '10#Minutes',
      })
      .subscribe();
  }

  private sender = (): EmployeeSender => ({
    company: this.session.company(),
    user: this.session.user(),
    admin: this.session.role() === 'CompanyAdmin',
    entry: settings.employeeEntry,
  });
}
