import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { MANAGE_FORMAT } from '../../domain/reminders';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import type { Removal } from '../../components/record-form/record-form';
import { ReminderForm } from './reminder-form';

/** The reminder form in "Manage". Only this one can edit inspections. */
@Component({
  selector: 'app-maintenance-modal',
  imports: [ReminderForm],
  template: `<app-reminder-form [writing]="writing" [row]="value()" [remove]="remove()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MaintenanceModalComponent {
  /** Not in use yet: part of the agreed interface. */
  readonly mode = input.required<'Add' | 'Edit'>();
  readonly value = input<MaintenanceReminderRow>();
  readonly remove = input<Removal>();
  protected readonly writing = MANAGE_FORMAT;
}
