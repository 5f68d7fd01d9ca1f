import { ChangeDetectionStrategy, Component } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';
import { ExpenseTableComponent } from './expenses/expense-table.component';

/** The expenses for vehicles, at an address of their own. */
@Component({
  selector: 'app-expense-maintenance',
  imports: [ExpenseTableComponent, PageFrame],
  template: `
    <app-frame heading="Expenses" [still]="true">
      <div class="stack"><app-expense-table class="fills" /></div>
    </app-frame>
  `,
  styles: `
    app-expense-table {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ExpenseMaintenancePage {}
