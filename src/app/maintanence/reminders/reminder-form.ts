import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { picked } from '../../domain/picked';
import {
  type ReminderEntries,
  reminderEntries,
  type ReminderFormat,
  TUV,
  unneededFields,
} from '../../domain/reminders';
import type { MaintenanceReminderRow } from '../../interfaces/upkeep';
import { answerOf } from '../../services/answer-of';
import { load } from '../../services/load';
import { listedVehicle } from '../listed-vehicle';
import { MaintanenceApi } from '../maintanence-api';

/** The server joins an inspection's id number and provider with "@". */
const whole = (typed: string) => (typed.includes('@') ? 'Enter it without "@".' : undefined);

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

  private readonly kinds = load(() => this.api.list('Maintanence'));
  private readonly notices = load(() => this.api.list('Notification1'));

  private readonly fields = (entered: ReminderEntries): readonly FieldOf<ReminderEntries>[] => {
    const inspection = this.row()?.type === TUV;
    const check = entered.kind === TUV ? whole : undefined;
    const all: readonly FieldOf<ReminderEntries>[] = [
      { key: 'vehicle', label: 'Vehicle', kind: 'vehicle', required: true, locked: inspection },
      { key: 'kind', label: 'Alert type', kind: 'choice', required: true, choices: this.kinds, locked: inspection },
      { key: 'idNumber', label: 'ID number', kind: 'code', check },
      { key: 'provider', label: 'provider of papers', check },
      { key: 'validFrom', label: 'Valid from', kind: 'date', half: true },
      { key: 'validTill', label: 'Valid till', kind: 'date', half: true },
      { key: 'months', label: 'Due after', kind: 'digits', unit: 'months', half: true },
      { key: 'kilometres', label: 'or after', kind: 'digits', unit: 'km', half: true },
      { key: 'description', label: 'Description' },
      { key: 'notice', label: 'Notify before', kind: 'choice', choices: this.notices },
      { key: 'mail', label: 'Notify by mail as well', kind: 'switch' },
      { key: 'address1', label: 'First mail address', kind: 'mail' },
      { key: 'address2', label: 'Second mail address', kind: 'mail' },
    ];
    const left = unneededFields(entered, this.form.changed(), this.writing());
    return all.filter(({ key }) => !left.includes(key));
  };

  private readonly vehicle = listedVehicle(this.row);
  /** The reminder as it is when the user saves: a colleague may have changed it since the form was opened. */
  private readonly stored = signal<MaintenanceReminderRow | undefined>(undefined);
  private readonly storedVehicle = listedVehicle(this.stored);
  protected readonly form = recordForm<ReminderEntries>({
    record: () => reminderEntries(this.row(), this.vehicle()),
    fields: this.fields,
    missing: first => ({ tell: first === 'vehicle' ? 'Please Select a Plate Number!' : undefined }),
    adds: () => !this.row(),
    save: async (entered, changed) => {
      const opened = this.row();
      if (opened && !(await this.readAnew(opened))) return { tell: 'Check the values' };
      const stored = this.stored();
      const entries = stored
        ? { ...reminderEntries(stored, this.storedVehicle()), ...picked(entered, changed) }
        : entered;
      const reply = await firstValueFrom(this.api.saveReminder(entries, changed, this.writing(), stored));
      const saved = Object.hasOwn(TOLD, reply);
      return { done: saved, tell: saved ? TOLD[reply] : 'Check the values' };
    },
  });

  private async readAnew({ eventId }: MaintenanceReminderRow) {
    const reminders = await answerOf(this.api.reminders());
    this.stored.set(reminders?.find(other => other.eventId === eventId));
    return !!this.stored();
  }
}
