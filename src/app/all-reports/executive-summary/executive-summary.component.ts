import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { SearchReportService } from '../../services/lists/list-filters';
import { openedReport } from '../report-view/opened-report';
import { type ReportPdf, ReportView } from '../report-view/report-view';
import { Tabbed } from '../report-view/tabbed';
import { GridViewComponent } from './grid-view.component';
import { DAY_EXPORT } from '../../domain/reports/summaries';
import { TableViewComponent } from './table-view.component';

/** What the period of each vehicle came to, as cards or as a table. */
@Component({
  selector: 'app-executive-summary',
  imports: [Blank, GridViewComponent, ReportView, SearchReportService, TableViewComponent, Tabbed],
  template: `
    <app-report-view find="Plate No" [opened]="opened" [pdf]="pdf" [still]="true" [(search)]="search">
      <ng-template>
        <app-tabbed [tabs]="['Cards', 'Table']" [(tab)]="view">
          @let rows = opened.rows | searchReport: search();
          @if (!rows.length) {
            <app-blank [answer]="{ state: 'ready' }" empty="No vehicle matches the search" />
          } @else if (view() === 'Cards') {
            <app-grid-view [gridData]="rows" />
          } @else {
            @defer (on immediate) {
              <app-table-view [tableData]="rows" />
            }
          }
        </app-tabbed>
      </ng-template>
    </app-report-view>
  `,
  styles: `
    app-blank {
      margin-block-start: 24px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ExecutiveSummaryComponent {
  protected readonly opened = openedReport();
  protected readonly search = signal('');
  protected readonly view = signal('Cards');
  protected readonly pdf: ReportPdf = {
    name: 'Executive Summary',
    columns: [...DAY_EXPORT, ['Idle', 'idleDuration']],
  };
}
