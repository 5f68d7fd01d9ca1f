/*
 * Hands a row and its removal on to the shared reminder form and fixes the format to MENU_FORMAT.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { MENU_FORMAT } from '../../domain/reminders';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import type { Removal } from '../../components/record-form/record-form';
import { ReminderForm } from './reminder-form';

/** The reminder form of the page "Maintenance" in the menu. */
@Component({
  selector: 'app-maintanence-form',
  imports: [ReminderForm],
  template: `<app-reminder-form [writing]="writing" [row]="value()" [remove]="remove()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MaintanenceFormComponent {
  /**
   * Empty for a new reminder. The table that opens this form sends rows of the type TUV to the
   * other form instead.
   */
  readonly value = input<MaintenanceReminderRow>();
  readonly remove = input<Removal>();
  protected readonly writing = MENU_FORMAT;
}
