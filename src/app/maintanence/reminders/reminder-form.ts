/*
 * Lets a user add or edit one reminder inside the shared record form. The row handed in goes
 * through `storedRow`, and the result feeds the entries, the locks on vehicle and alert type, and
 * the save. While the user types, `fields` decides from the entries which fields are shown. On
 * saving, the server's one-word reply is looked up in `TOLD` to tell success from failure.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { type Form, recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import {
  dayOf,
  type ReminderEntries,
  reminderEntries,
  type ReminderFormat,
  TUV,
  unneededFields,
} from '../../domain/reminders';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { load } from '../../services/load';
import { listedVehicle } from '../listed-vehicle';
import { MaintanenceApi } from '../maintanence-api';

/** The server joins an inspection's id number and provider with "@". */
const whole = (typed: string) => (typed.includes('@') ? 'Enter it without "@".' : undefined);

/**
 * Replies that count as saved, with the text shown for each. A reply that is no key here is
 * treated as a failure, so a new success word of the server has to be added.
 */
const TOLD: Readonly<Record<string, string>> = {
  success: 'Added successfully',
  update: 'Updated successfully',
  updated: 'Updated successfully',
};

/** The form of a reminder: the vehicle, what is due and when, and who is told. */
@Component({
  selector: 'app-reminder-form',
  imports: [RecordForm],
  template: `<app-record-form
    [heading]="row() ? 'Edit reminder' : 'Add reminder'"
    [form]="form"
    [remove]="remove()"
  />`,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReminderForm {
  private readonly api = inject(MaintanenceApi);

  readonly row = input<MaintenanceReminderRow>();
  readonly remove = input<Removal>();
  readonly writing = input.required<ReminderFormat>();

  /**
   * Both lists are handed to `fields` as they are, without being called, so the choice fields deal
   * with loading themselves.
   */
  private readonly kinds = load(() => this.api.list('Maintanence'));
  private readonly notices = load(() => this.api.list('Notification1'));

  private readonly fields = (entered: ReminderEntries): readonly FieldOf<ReminderEntries>[] => {
    // Reads the stored type, not the entered one: choosing `TUV` in a new reminder must not lock
    // the choice just made.
    const inspection = this.stored()?.type === TUV;
    const check = entered.kind === TUV ? whole : undefined;
    const all: readonly FieldOf<ReminderEntries>[] = [
      { key: 'vehicle', label: 'Vehicle', kind: 'vehicle', required: true, locked: inspection, leads: true },
      {
        key: 'kind',
        label: 'Alert type',
        kind: 'choice',
        required: true,
        choices: this.kinds,
        locked: inspection,
        leads: true,
      },
      { key: 'idNumber', label: 'ID number', kind: 'code', check },
      { key: 'provider', label: 'provider of papers', check },
      { key: 'validFrom', label: 'Valid from', kind: 'date', half: true },
      { key: 'validTill', label: 'Valid till', kind: 'date', half: true },
      { key: 'months', label: 'Due after', kind: 'count', unit: 'months', half: true },
      { key: 'kilometres', label: 'or after', kind: 'count', unit: 'km', half: true },
      { key: 'description', label: 'Description' },
      { key: 'notice', label: 'Notify before', kind: 'choice', choices: this.notices },
      { key: 'mail', label: 'Notify by mail as well', kind: 'switch' },
      { key: 'address1', label: 'First mail address', kind: 'mail' },
      { key: 'address2', label: 'Second mail address', kind: 'mail' },
    ];
    // `form` is assigned further down, so `fields` may only run once the class is set up;
    // `recordForm` must not call it while it builds the form.
    const left = unneededFields(entered, this.form.changed(), this.writing());
    return all.filter(({ key }) => !left.includes(key));
  };

  /**
   * Field initialisers run from top to bottom: `row` has to stand above this line, and `vehicle`
   * and `form` below it, since both take `stored` at once.
   */
  private readonly stored = storedRow(this.row, () => this.api.reminders(), 'eventId');
  private readonly vehicle = listedVehicle(this.stored);
  protected readonly form: Form<ReminderEntries> = recordForm<ReminderEntries>({
    stored: this.stored,
    record: () => reminderEntries(this.stored(), this.vehicle()),
    fields: this.fields,
    // An empty end date passes. Equal days pass too: from the 10th till the 10th is fine, from the
    // 10th till the 9th is marked at `validTill`.
    check: ({ validFrom, validTill }) =>
      validTill && dayOf(validTill) < dayOf(validFrom) ? { validTill: 'It ends before it begins.' } : {},
    missing: first => ({ tell: first === 'vehicle' ? 'Please Select a Plate Number!' : undefined }),
    save: async (entered, changed) => {
      // A failed request rejects here and is not caught, so the error goes on to the caller of
      // `save`.
      const reply = await firstValueFrom(this.api.saveReminder(entered, changed, this.writing(), this.stored()));
      // `hasOwn` keeps inherited names such as "toString" from counting as a success.
      const saved = Object.hasOwn(TOLD, reply);
      return { done: saved, tell: saved ? TOLD[reply] : 'Check the values' };
    },
  });
}
