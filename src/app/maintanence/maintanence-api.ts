/*
 * Carries reminders and expenses between the forms and lists and the server. Entries name a
 * vehicle by its id, which is looked up in the fleet when saving, and functions of the domain
 * folder turn them into the records to send. Saving emits the server's text for the form to judge,
 * whereas deleting already emits an outcome with a message.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import type { Outcome } from '../components/record-form/form';
import { address } from '../domain/address';
import { type ExpenseEntries, expenseRecord } from '../domain/expenses';
import { type ReminderEntries, type ReminderFormat, reminderPath, reminderRecord } from '../domain/reminders';
import { replyText, rowsOf, inPlainText, says, textsOf } from '../domain/reply';
import type { ExpenseRecord, MaintenanceReminderRow } from '../interfaces/upkeep';
import { AjaxService } from '../services/ajax.service';
import { FleetStore } from '../services/fleet-store';
import { Preferences } from '../services/lists/preferences';
import { Session } from '../services/session';

/**
 * Used for deletions only: success has one fixed message, and each caller brings its own words for
 * a failure.
 */
const outcome = (saved: boolean, failed: string): Outcome => ({
  done: saved,
  tell: saved ? 'Deleted successfully' : failed,
});

/** Reminders of inspections, renewals and services, and the expenses for vehicles. */
@Injectable({ providedIn: 'root' })
export class MaintanenceApi {
  private readonly ajax = inject(AjaxService);
  private readonly fleet = inject(FleetStore);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  /**
   * A list for the forms: the types of reminder ("Maintanence"), how long before the date a reminder comes
   * ("Notification1"), or the types of expense ("Expense").
   */
  list(key: 'Maintanence' | 'Notification1' | 'Expense'): Observable<readonly string[] | null> {
    return this.preferences.get(key).pipe(map(textsOf));
  }

  reminders(): Observable<readonly MaintenanceReminderRow[] | null> {
    // The branch is the session's user here, not the company. All events are asked for at once.
    const query = { companyId: this.session.company(), branchId: this.session.user(), eventId: 'all' };
    return this.ajax
      .ajaxPostWithBody<MaintenanceReminderRow[]>(`${serverUrl.web}/device/maintenancedata`, query)
      .pipe(map(rowsOf));
  }
  /** The same reminders from an older call of the server. */
  remindersForCards(): Observable<readonly MaintenanceReminderRow[] | null> {
    // The keys end in a capital "ID", unlike those of the newer call, and the whole query travels
    // as JSON text at the end of the path instead of in a body.
    const query = { companyID: this.session.company(), branchID: this.session.user(), eventId: 'all' };
    return this.ajax
      .ajaxGet<MaintenanceReminderRow[]>(
        address`${serverUrl.web}/api/rir/company/branch/assets/maintenance/${JSON.stringify(query)}`,
      )
      .pipe(map(rowsOf));
  }

  /** Saves a reminder. Emits the server's own words. */
  saveReminder(
    entries: ReminderEntries,
    changed: readonly string[],
    writing: ReminderFormat,
    row?: MaintenanceReminderRow,
  ): Observable<string> {
    const company = this.session.company();
    const user = this.session.user();
    // The vehicle is looked up now, not when the form was opened, so the record gets undefined for
    // one that has left the fleet in between.
    const record = reminderRecord(entries, writing, { row, changed, vin: this.vin(entries), company, user });
    return this.ajax
      .ajaxPostWithString(serverUrl.web + reminderPath(entries.kind, writing), record)
      .pipe(map(replyText));
  }
  /**
   * The event id is sent twice, in the address and as text in the body. The reply is judged by
   * inPlainText, not compared with a fixed phrase as it is for expenses.
   */
  deleteReminder = ({ eventId }: MaintenanceReminderRow): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithBody(address`${serverUrl.web}/device/deletemaintenance?eventId=${eventId}`, String(eventId))
      .pipe(map(reply => outcome(inPlainText(reply), 'Try again')));

  expenses = (): Observable<readonly ExpenseRecord[] | null> =>
    this.ajax
      .ajaxGet<ExpenseRecord[]>(address`${serverUrl.web}/expense/getExpense?companyId=${this.session.company()}`)
      .pipe(map(rowsOf));
  saveExpense(entries: ExpenseEntries, row?: ExpenseRecord): Observable<string> {
    // The row decides both the id and the call. With a row whose id is 7, the record is built with
    // 7 and goes to updateExpense; without a row, the id is undefined and the call is addExpense.
    const record = expenseRecord(entries, this.vin(entries), this.session.user(), row?.id);
    return this.ajax
      .ajaxPostMethod(`${serverUrl.web}/expense/${row ? 'updateExpense' : 'addExpense'}`, record)
      .pipe(map(replyText));
  }
  /**
   * Success hangs on the server's phrase 'Deleted Successfully', but the user is told the wording
   * from `outcome`.
   */
  deleteExpense = ({ id = '' }: ExpenseRecord): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithString(address`${serverUrl.web}/expense/deleteExpense?id=${id}`)
      .pipe(map(reply => outcome(says(reply, 'Deleted Successfully'), 'Please contact support Team')));

  /** The vehicle's id; undefined if it has left the fleet. */
  private vin = ({ vehicle }: { vehicle: string }) => this.fleet.vehicle(vehicle)?.vin;
}
