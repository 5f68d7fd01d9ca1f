/*
 * Shows either the table of reminders or that of expenses, switched by a segment above them. Only
 * the chosen table exists: switching destroys the other one, which is created afresh when the user
 * comes back.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';
import { Segment } from '../components/segment/segment';
import { ExpenseTableComponent } from './expenses/expense-table.component';
import { MaintanenceTableComponent } from './reminders/maintanence-table.component';

/** The reminders and the expenses of the company's vehicles. */
@Component({
  selector: 'app-maintanence',
  imports: [ExpenseTableComponent, MaintanenceTableComponent, PageFrame, Segment],
  template: `
    <app-frame heading="Maintenance" [still]="true">
      <div class="stack">
        <app-segment class="tabs" [choices]="['Reminders', 'Expenses']" [(chosen)]="shown" />
        @if (shown() === 'Reminders') {
          <app-maintanence-table />
        } @else {
          <app-expense-table />
        }
      </div>
    </app-frame>
  `,
  styles: `
    app-maintanence-table,
    app-expense-table {
      flex: 1;
      min-block-size: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MaintanencePage {
  /**
   * The segment writes its chosen text here, so these words have to match its choices and the
   * comparison in the template.
   */
  protected readonly shown = signal<'Reminders' | 'Expenses'>('Reminders');
}
