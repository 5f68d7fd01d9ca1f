/*
 * Shows the shared reminder list with all of its columns and opens the form of "Manage" for new
 * and existing reminders alike.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Register } from '../../components/register/register';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { Dialogs } from '../../services/dialogs';
import { REMINDER_COLUMNS, reminderList, ReminderList } from './reminder-list';

/** The reminders for the company's vehicles, as a tab of "Manage". */
@Component({
  selector: 'app-non-moveable-maintenance',
  imports: [ReminderList],
  template: `<app-reminder-list [of]="reminders" />`,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NonMoveableMaintenanceComponent {
  private readonly dialogs = inject(Dialogs);
  /**
   * The order matters: the entries after the spread replace those of the same name from
   * reminderList.
   */
  protected readonly reminders: Register<MaintenanceReminderRow> = {
    ...reminderList(),
    columns: REMINDER_COLUMNS,
    // A row means editing and no row means adding. Inspections need no case of their own here,
    // since this form can edit them.
    form: (row, remove) =>
      this.dialogs.open(
        () => import('./maintenance-modal.component'),
        { mode: row ? 'Edit' : 'Add', value: row, remove },
        'sheet',
      ),
  };
}
