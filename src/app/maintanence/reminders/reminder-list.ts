/*
 * Supplies what a screen with reminders needs: the grid's columns, the shared part of a register's
 * description, and a component that draws the register. `reminderList` leaves out `form` and
 * `columns`, which its caller has to add before the object fits the `of` input of `ReminderList`.
 * That component passes it on to the register view and draws just the plate cells itself.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Plate } from '../../components/plate/plate';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { commaList } from '../../domain/text';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { Session } from '../../services/session';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { MaintanenceApi } from '../maintanence-api';

/**
 * A lone "," is a pair of addresses with nothing on either side; it is shown as empty instead of
 * as a stray comma.
 */
const addresses = ({ emailId }: MaintenanceReminderRow) => (emailId === ',' ? '' : commaList(emailId));

/** "Active" has a word of its own here: in Arabic, a paper is valid, and a device is in use. */
const state = ({ state }: MaintenanceReminderRow) => (state === 'Active' ? 'reminder.Active' : state);

/**
 * The status goes through `state` here, while the export in `reminderList` writes `row.state`
 * unchanged, so the key "reminder.Active" stays out of exported data.
 */
export const REMINDER_COLUMNS: readonly GridColumn<MaintenanceReminderRow>[] = [
  { head: 'Plate No', field: 'plateNo' },
  { head: 'Alert Type', field: 'type', word: true },
  { head: 'E-Mail ID', field: 'emailId', value: addresses },
  { head: 'Valid From', field: 'fromDate' },
  { head: 'Valid Till', field: 'toDate' },
  { head: 'Status', field: 'state', value: state, word: true },
];

/** What both lists of reminders have in common. */
export function reminderList(): Omit<Register<MaintenanceReminderRow>, 'form' | 'columns'> {
  // `inject` works only in an injection context, so `reminderList` has to be called from a field
  // initialiser or a constructor, not from an event handler.
  const api = inject(MaintanenceApi);
  // The menu is read once, while the object is built: without "Delete" in it, `remove` is
  // undefined, and a later change of the menu doesn't alter an object already returned. Deleting
  // sends the first of the chosen rows and ignores others.
  const menu = inject(Session).menu;
  return {
    title: 'Maintanence',
    read: () => api.reminders(),
    id: ({ eventId }) => eventId,
    cards: true,
    namedBy: ['plateNo', 'type', 'toDate'],
    remove: menu().includes('Delete') ? { send: ([row]) => api.deleteReminder(row) } : undefined,
    exports: [
      { head: 'Plate No', value: row => row.plateNo },
      { head: 'AlertType', value: row => row.type },
      { head: 'E-Mail ID', value: addresses },
      { head: 'Valid Till', value: row => row.toDate },
      { head: 'Status', value: row => row.state },
    ],
    say: {
      blank: '---',
      pickToDelete: 'Please select a row to delete',
      sure: 'Delete',
      lost: 'Are you sure you want to delete?',
    },
  };
}

/** Shows a list of reminders. */
@Component({
  selector: 'app-reminder-list',
  imports: [GridCell, Plate, RegisterView],
  template: `
    <app-register [of]="of()">
      <ng-template gridCell="plateNo" let-row><app-plate size="s" [name]="row.plateNo" /></ng-template>
    </app-register>
  `,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReminderList {
  readonly of = input.required<Register<MaintenanceReminderRow>>();
}
