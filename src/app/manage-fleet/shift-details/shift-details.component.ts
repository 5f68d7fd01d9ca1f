/*
 * Describes the table of shifts as data and leaves the display to the register. `shifts` tells it
 * how to read the rows, which columns to show and to export, and what opens the form. The form is
 * loaded only when it is first needed.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import type { ShiftRecord } from '../../interfaces/employees';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { ShiftsApi } from './shifts-api';

/** The company's shifts. */
@Component({
  selector: 'app-shift-details',
  imports: [RegisterView],
  template: `<app-register [of]="shifts" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ShiftDetailsComponent {
  private readonly api = inject(ShiftsApi);
  private readonly dialogs = inject(Dialogs);
  /**
   * The signal, not its value. It has to stand above `shifts`, which reads it once while the
   * component is created: without "Delete" in the menu at that time, `remove` is undefined.
   */
  private readonly menu = inject(Session).menu;

  protected readonly shifts: Register<ShiftRecord> = {
    title: 'Shift',
    read: this.api.list,
    id: shift => shift.shiftId,
    cards: true,
    columns: [
      { head: 'Shift Name', field: 'shiftName' },
      { head: 'Shift Start Time', field: 'shiftStartTime' },
      { head: 'Shift End Time', field: 'shiftEndTime' },
      { head: 'Shift Type', field: 'shiftType', word: true },
    ],
    // Serves both adding and editing: without a row the mode is 'new'. `remove` is handed on, so
    // the form can offer the deletion as well.
    form: (selectedRow, remove) =>
      this.dialogs.open(
        () => import('./shift-details-model.component'),
        { mode: selectedRow ? 'edit' : 'new', selectedRow, remove },
        'sheet',
      ),
    remove: this.menu().includes('Delete') ? { send: ([shift]) => this.api.remove(shift) } : undefined,
    exports: [
      { head: 'Shift name', value: shift => shift.shiftName },
      { head: 'Shift start time', value: shift => shift.shiftStartTime },
      { head: 'Shift end time', value: shift => shift.shiftEndTime },
      { head: 'Shift type', value: shift => shift.shiftType },
    ],
    exportsAll: true,
    asksTranslated: true,
    say: { pickToEdit: 'Please Select a Row' },
  };
}
