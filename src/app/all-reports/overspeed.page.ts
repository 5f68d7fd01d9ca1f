/*
 * Shows an overspeed result as cards on the report page and offers it as a PDF. The page takes the
 * result once, when it is created, and hands its rows down through the grid to the shared speed
 * cards. Without a result the grid is not created.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { ReportRow } from '../domain/reports/definition';
import { ReportModal2Component } from './report-cards/report-modal2';
import { openedReport } from './report-view/opened-report';
import { type ReportPdf, ReportView } from './report-view/report-view';

@Component({
  selector: 'app-grid-overspeed',
  imports: [ReportModal2Component],
  template: `<app-report-modal2 report="overspeed" [commonData]="overSpeed()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridOverspeedComponent {
  readonly overSpeed = input.required<readonly ReportRow[]>();
}

/** Not in use yet: part of the agreed interface. */
@Component({
  selector: 'app-table-overspeed',
  template: 'table-overspeed works!',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableOverspeedComponent {}

/** How long and how far vehicles went too fast. */
@Component({
  selector: 'app-overspeed',
  imports: [GridOverspeedComponent, ReportView],
  template: `
    <app-report-view [opened]="opened" [pdf]="pdf" [still]="true">
      <ng-template><app-grid-overspeed [overSpeed]="opened.rows" /></ng-template>
    </app-report-view>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OverspeedPage {
  /**
   * Must stay a field initializer: openedReport calls inject, which fails outside an injection
   * context.
   */
  protected readonly opened = openedReport();
  /**
   * Each pair is a head and the row's field, in the file's column order. With no rows or cell
   * given, the whole result is written as it was sent.
   */
  protected readonly pdf: ReportPdf = {
    name: 'Overspeed report',
    columns: [
      ['Plate No', 'plateNo'],
      ['Avg Speed', 'avg'],
      ['Max Speed', 'max'],
      ['Min Speed', 'min'],
      ['Over Speed Duration', 'duration'],
      ['Start Time', 'start'],
      ['End Time', 'end'],
    ],
  };
}
