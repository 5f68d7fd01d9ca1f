/*
 * Describes the register of vehicle expenses and draws two of its cells itself, the plate and the
 * price. Rows are read and deleted through MaintanenceApi, and the form opens in a sheet. The
 * session's menu decides whether deletion is offered.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Plate } from '../../components/plate/plate';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import type { ExpenseRecord } from '../../interfaces/upkeep';
import { Dialogs } from '../../services/dialogs';
import { Session } from '../../services/session';
import { DigitsPipe } from '../../services/texts';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { MaintanenceApi } from '../maintanence-api';

/** The expenses for the company's vehicles. */
@Component({
  selector: 'app-expense-table',
  imports: [DigitsPipe, GridCell, Plate, RegisterView],
  template: `
    <app-register [of]="expenses">
      <ng-template gridCell="plateNo" let-row><app-plate size="s" [name]="row.plateNo" /></ng-template>
      <ng-template gridCell="price" let-row>{{ row.price || '---' | n }}</ng-template>
    </app-register>
  `,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExpenseTableComponent {
  private readonly api = inject(MaintanenceApi);
  private readonly dialogs = inject(Dialogs);
  /**
   * This is the signal itself. It has to be declared before `expenses`, which calls it while being
   * built.
   */
  private readonly menu = inject(Session).menu;

  /**
   * Whether 'Delete' is in the menu is read once, when the component is created; without it
   * `remove` is undefined. The exports are listed apart from the columns because they hand over
   * plain values: a price of 0 is exported as 0, while the template puts '---' in its place.
   */
  protected readonly expenses: Register<ExpenseRecord> = {
    title: 'Expense maintenance',
    read: () => this.api.expenses(),
    id: ({ id }) => id,
    cards: true,
    namedBy: ['plateNo', 'expense', 'fromDate'],
    columns: [
      { head: 'Plate No', field: 'plateNo' },
      { head: 'Expense', field: 'expense', word: true },
      { head: 'Date', field: 'fromDate' },
      { head: 'expense.Price', field: 'price', number: true },
      { head: 'Description', field: 'description' },
    ],
    // The form is imported only when it is opened. The names `value` and `remove` have to match
    // the inputs of ExpenseFormComponent; without a value the form adds a new expense.
    form: (value, remove) => this.dialogs.open(() => import('./expense-form.component'), { value, remove }, 'sheet'),
    remove: this.menu().includes('Delete') ? { send: ([row]) => this.api.deleteExpense(row) } : undefined,
    exports: [
      { head: 'Plate No', value: row => row.plateNo },
      { head: 'Expense', value: row => row.expense },
      { head: 'Date', value: row => row.fromDate },
      { head: 'expense.Price', value: row => row.price, number: true },
      { head: 'Description', value: row => row.description },
    ],
    exportsAll: true,
    asksTranslated: true,
    say: {
      blank: '---',
      pickToDelete: 'Please select a row to Delete',
      sure: ' delete',
      lost: 'Are you sure you want to delete?',
    },
  };
}
