import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Register } from '../../components/register/register';
import { TUV } from '../../domain/reminders';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { Dialogs } from '../../services/dialogs';
import { REMINDER_COLUMNS, reminderList, ReminderList } from './reminder-list';

/** The reminders on the page "Maintenance" in the menu. The tab of "Manage" has the same ones. */
@Component({
  selector: 'app-maintanence-table',
  imports: [ReminderList],
  template: `<app-reminder-list [of]="reminders" />`,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MaintanenceTableComponent {
  private readonly dialogs = inject(Dialogs);
  protected readonly reminders: Register<MaintenanceReminderRow> = {
    ...reminderList(),
    columns: REMINDER_COLUMNS.filter(({ field }) => field !== 'fromDate'),
    exportsAll: true,
    // the form of this page has no fields for an inspection's months and kilometres, and would lose them
    form: (row, remove) =>
      row?.type === TUV
        ? this.dialogs.open(
            () => import('./maintenance-modal.component'),
            { mode: 'Edit', value: row, remove },
            'sheet',
          )
        : this.dialogs.open(() => import('./maintanence-form.component'), { value: row, remove }, 'sheet'),
  };
}
