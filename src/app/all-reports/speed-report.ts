/*
 * Shows the speed report. SpeedReportComponent hands the opened report and its PDF settings to
 * ReportView, and passes the rows to the grid inside a template, so the grid isn't created until
 * ReportView renders that template.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { ReportRow } from '../domain/reports/definition';
import { ReportModal2Component } from './report-cards/report-modal2';
import { openedReport } from './report-view/opened-report';
import { type ReportPdf, ReportView } from './report-view/report-view';

/**
 * Adds nothing to the rows; the "speed" key tells the shared cards which report they belong to.
 */
@Component({
  selector: 'app-grid-speed',
  imports: [ReportModal2Component],
  template: `<app-report-modal2 report="speed" [commonData]="speedReport()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridSpeedComponent {
  readonly speedReport = input.required<readonly ReportRow[]>();
}

/** Not in use yet: part of the agreed interface. */
@Component({
  selector: 'app-table-speed',
  template: 'table-speed works!',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableSpeedComponent {}

/** Where vehicles went beyond a speed. */
@Component({
  selector: 'app-speed-report',
  imports: [GridSpeedComponent, ReportView],
  template: `
    <app-report-view [opened]="opened" [pdf]="pdf" [still]="true">
      <ng-template><app-grid-speed [speedReport]="opened.rows" /></ng-template>
    </app-report-view>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SpeedReportComponent {
  protected readonly opened = openedReport();
  /**
   * Names no columns, unlike the status summary, which lists its own.
   */
  protected readonly pdf: ReportPdf = {
    name: 'Speed report',
  };
}
