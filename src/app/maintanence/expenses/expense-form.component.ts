/*
 * Adds or changes one expense through a record form. The given row leads to the stored expense,
 * its plate leads to a vehicle id, and both are turned into the entries that the form shows. On
 * saving, the entries go to the API together with the stored row, and the text of the reply
 * decides whether the save counts as done.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { type ExpenseEntries, expenseEntries, EXPENSES, OTHERS } from '../../domain/expenses';
import { localDay } from '../../domain/time';
import type { ExpenseRecord } from '../../interfaces/upkeep';
import { load } from '../../services/load';
import { listedVehicle } from '../listed-vehicle';
import { MaintanenceApi } from '../maintanence-api';

/**
 * The replies that mean success. They are compared as whole texts, so a change of case or an extra
 * full stop would turn a success into a failure.
 */
const TOLD = ['Added Successfully', 'Updated Successfully'];

/** An expense for a vehicle: what for, how much, and when. */
@Component({
  selector: 'app-expense-form',
  imports: [RecordForm],
  template: `<app-record-form
    [heading]="value() ? 'Edit expense' : 'Add expense'"
    [form]="form"
    [remove]="remove()"
  />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ExpenseFormComponent {
  private readonly api = inject(MaintanenceApi);

  /** The expense to change. Without it, the form adds a new one. */
  readonly value = input<ExpenseRecord>();
  readonly remove = input<Removal>();

  private readonly listed = load(() => this.api.list('Expense'));
  /** The types of expense: the company's own or, if it has none or they have not loaded yet, the usual ones. */
  private readonly kinds = () => {
    const { value } = this.listed();
    return value?.length ? value : EXPENSES;
  };

  /**
   * The fields depend on the kind that is entered: "What for" is only there while the kind equals
   * OTHERS.
   */
  private readonly fields = ({ kind }: ExpenseEntries): readonly FieldOf<ExpenseEntries>[] => [
    { key: 'vehicle', label: 'Vehicle', kind: 'vehicle', required: true },
    { key: 'kind', label: 'Expense', kind: 'choice', required: 'Choose an expense.', choices: this.kinds },
    ...(kind === OTHERS ? [{ key: 'other', label: 'What for' } as const] : []),
    { key: 'price', label: 'expense.Price', kind: 'number', required: true, half: true },
    { key: 'day', label: 'Date', kind: 'date', required: true, half: true },
    { key: 'description', label: 'Description', required: 'Enter a description.' },
  ];

  private readonly stored = storedRow(this.value, this.api.expenses, 'id');
  /**
   * The record has a plate but the form works with a vehicle id, so this has to follow the stored
   * row. Without a row it is an empty string.
   */
  private readonly vehicle = listedVehicle(this.stored);
  protected readonly form = recordForm<ExpenseEntries>({
    stored: this.stored,
    // The current local day is handed over each time the record is worked out, not fixed when the
    // form is created.
    record: () => expenseEntries(this.stored(), this.vehicle(), localDay(new Date())),
    fields: this.fields,
    // The stored row makes the API choose between adding and updating. A reply of 'Updated
    // Successfully' is shown as it is; any other reply gives way to the support message and leaves
    // the save not done.
    save: async entered => {
      const reply = await firstValueFrom(this.api.saveExpense(entered, this.stored()));
      const saved = TOLD.includes(reply);
      return { done: saved, tell: saved ? reply : 'Contact Support team' };
    },
  });
}
