/*
 * Shows movement records as cards inside the report view. The opened result hands its rows
 * unchanged to the grid component, which adds a fixed look and passes them to the shared report
 * cards. Rows are neither sorted nor converted on this path.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { ReportRow } from '../domain/reports/definition';
import type { CardLook } from './report-cards/card-look';
import { ReportCards } from './report-cards/report-cards';
import { openedReport } from './report-view/opened-report';
import { type ReportPdf, ReportView } from './report-view/report-view';

@Component({
  selector: 'app-grid-movement',
  imports: [ReportCards],
  template: `<app-report-cards [look]="look" [commonData]="commonData()" [displayCount]="displayCount()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridMovementComponent {
  readonly commonData = input.required<readonly ReportRow[]>();
  /**
   * Handed on to the cards. The report below leaves it unset, so 30 applies there.
   */
  readonly displayCount = input(30);
  /**
   * Neither `durations` nor `where` is set: no field is marked as a duration, and no position is
   * given for a row.
   */
  protected readonly look: CardLook = {
    key: 'movementReport',
    title: 'plateNo',
    fields: ['speed', 'status', 'timeStamp', 'operatorName', 'emailAddress'],
  };
}

/** Not in use yet: part of the agreed interface. */
@Component({
  selector: 'app-table-movement',
  template: 'table-movement works!',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableMovementComponent {}

/** What vehicles did, record by record. */
@Component({
  selector: 'app-movement-report',
  imports: [GridMovementComponent, ReportView],
  template: `
    <app-report-view [opened]="opened" [pdf]="pdf" [still]="true">
      <ng-template><app-grid-movement [commonData]="opened.rows" /></ng-template>
    </app-report-view>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MovementReportComponent {
  protected readonly opened = openedReport();
  /**
   * The name alone is enough. Rows, columns and cell texts may be left out, and here the report
   * view has to do without them.
   */
  protected readonly pdf: ReportPdf = {
    name: 'Movement report',
  };
}
