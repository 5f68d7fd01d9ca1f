/*
 * Shows the employees by handing RegisterView a single computed description: what to read, which
 * columns to draw, how to open the form and how to delete. The zones feed the columns, and the
 * session's menu decides whether deleting is offered, so a change of either builds a new
 * description. Adding and editing go to a dialog that is imported on demand, deletions to
 * EmployeeSave.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { from, map } from 'rxjs';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import type { EmployeeDisplayRow } from '../../interfaces/employees';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { employeeColumns } from './employee-columns';
import { EmployeeSave } from './employee-save';
import { EmployeesApi } from './employees-api';
import { workZones } from './work-zones';

/** The company's employees, with their devices, zones and shifts. */
@Component({
  selector: 'app-employees',
  imports: [RegisterView],
  template: ` <app-register [of]="employees()" /> `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EmployeesComponent {
  private readonly api = inject(EmployeesApi);
  private readonly saves = inject(EmployeeSave);
  private readonly dialogs = inject(Dialogs);
  private readonly menu = inject(Session).menu;
  private readonly zones = workZones();
  /**
   * Passes on just the value, so a reload that changes nothing but the loading state does not
   * rebuild the columns.
   */
  private readonly areas = computed(() => this.zones().value);

  protected readonly employees = computed((): Register<EmployeeDisplayRow> => {
    const columns = employeeColumns(this.areas());
    return {
      title: 'Employees Details',
      read: () => {
        void this.api.groups(); // other screens list employees from there
        // Skipped while the zones are loading, as on the first read, so that the same request
        // isn't sent twice.
        if (this.zones().state !== 'loading') this.zones.again(); // others may have added or renamed some
        return this.api.list();
      },
      id: ({ vin }) => vin,
      columns,
      namedBy: ['EmployeeID', 'EmployeeName'],
      form: selectedRow => this.open(selectedRow),
      remove: this.menu().includes('Delete')
        ? {
            // Takes the first of the rows it is given and ignores others.
            send: ([employee]) =>
              from(this.saves.remove(employee)).pipe(
                map(saved => ({ done: saved, tell: saved ? 'successfully deleted' : 'Failed' })),
              ),
          }
        : undefined,
      exports: columns,
      exportsAll: true,
      asksTranslated: true,
      say: { blank: '', pickToEdit: 'Please Select a Row' },
    };
  });

  /**
   * Without a row the form opens in the mode 'add'.
   */
  private open = (selectedRow?: EmployeeDisplayRow) =>
    this.dialogs.open(
      () => import('./employees-model.component'),
      { mode: selectedRow ? 'edit' : 'add', selectedRow },
      'sheet sheet--broad',
    );
}
