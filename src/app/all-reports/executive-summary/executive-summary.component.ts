/*
 * Offers the executive summary as cards or as a table and describes its PDF. `CardsOrTable` hands
 * the rows to both templates, and the table is deferred so that its code can load separately.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DAY_EXPORT } from '../../domain/reports/summaries';
import { CardsOrTable } from '../report-view/cards-or-table';
import type { ReportPdf } from '../report-view/report-view';
import { GridViewComponent } from './grid-view.component';
import { TableViewComponent } from './table-view.component';

/** How each vehicle spent the period: driving, idling, standing. */
@Component({
  selector: 'app-executive-summary',
  imports: [CardsOrTable, GridViewComponent, TableViewComponent],
  template: `
    <app-cards-or-table [pdf]="pdf">
      <ng-template #cards let-rows><app-grid-view [gridData]="rows" /></ng-template>
      <ng-template #table let-rows>
        @defer (on immediate) {
          <app-table-view [tableData]="rows" />
        }
      </ng-template>
    </app-cards-or-table>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExecutiveSummaryComponent {
  /**
   * The idle time is added to a new list, so `DAY_EXPORT` stays as it is for the overall summary,
   * which exports it too.
   */
  protected readonly pdf: ReportPdf = {
    name: 'Executive Summary',
    columns: [...DAY_EXPORT, ['Idle time', 'idleDuration']],
  };
}
