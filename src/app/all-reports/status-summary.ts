/*
 * Shows the status summary. StatusSummaryComponent gives the opened report and the PDF settings to
 * ReportView, which decides when to render the template with the grid. The grid passes the rows
 * unchanged to the shared cards under the key "StatusSummary".
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { ReportRow } from '../domain/reports/definition';
import { ReportsCardComponent } from './report-cards/reports-card';
import { openedReport } from './report-view/opened-report';
import { type ReportPdf, ReportView } from './report-view/report-view';

@Component({
  selector: 'app-grid-status',
  imports: [ReportsCardComponent],
  template: `<app-reports-card report="StatusSummary" [commonData]="statusReportData()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridStatusComponent {
  readonly statusReportData = input.required<readonly ReportRow[]>();
}

/** Not in use yet: part of the agreed interface. */
@Component({
  selector: 'app-table-status',
  template: 'table-status works!',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableStatusComponent {}

/** How long vehicles were in each status. */
@Component({
  selector: 'app-status-summary',
  imports: [GridStatusComponent, ReportView],
  template: `
    <app-report-view [opened]="opened" [pdf]="pdf" [still]="true">
      <ng-template><app-grid-status [statusReportData]="opened.rows" /></ng-template>
    </app-report-view>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusSummaryComponent {
  protected readonly opened = openedReport();
  /**
   * Each pair is a heading and the key of the row's value, in the order of the PDF. The keys have
   * capitals and even a space, and must match the rows exactly: the value under "Stop" is printed
   * below "Stop time".
   */
  protected readonly pdf: ReportPdf = {
    name: 'Status summary report',
    columns: [
      ['Plate No', 'Plate No'],
      ['Distance driven', 'Odometer'],
      ['End Time', 'End'],
      ['Stop time', 'Stop'],
      ['Towed time', 'Towed'],
      ['Running time', 'Running'],
      ['Idle time', 'Idle'],
      ['Begin', 'Begin'],
    ],
  };
}
