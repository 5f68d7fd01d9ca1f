import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { Register } from '../../components/register/register';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { MaintanenceApi } from '../maintanence-api';
import { MaintanenceTableComponent } from './maintanence-table.component';
import { ReminderList } from './reminder-list';

/**
 * The reminders as an older call lists them. They can't be deleted or exported here.
 * Not in use yet: part of the agreed interface.
 */
@Component({
  selector: 'app-maintanence-card',
  imports: [ReminderList],
  template: `<app-reminder-list [of]="cards" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MaintanenceCardComponent extends MaintanenceTableComponent {
  private readonly api = inject(MaintanenceApi);
  protected readonly cards: Register<MaintenanceReminderRow> = {
    ...this.reminders,
    read: () => this.api.remindersForCards(),
    remove: undefined,
    exports: undefined,
  };
}
