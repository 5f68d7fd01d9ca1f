import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Register } from '../../components/register/register';
import { TUV } from '../../domain/reminders';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { Dialogs } from '../../services/dialogs';
import { COLUMNS, reminderList, ReminderList } from './reminder-list';

/** The same reminders behind the menu, where everybody has them. */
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
    columns: COLUMNS.filter(({ field }) => field !== 'fromDate'),
    exportsAll: true,
    // this form would lose the months and kilometres of an inspection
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
