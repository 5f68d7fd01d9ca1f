/*
 * Shows trips as cards, describes their PDF, and tells the user when the report is empty. The rows
 * come from `openedReport`, whereas the check for emptiness reads the shared `companyReportData`.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { companyReportData } from '../../environments/environment';
import { durationText } from '../domain/reports/cells';
import { CommonService } from '../services/common.service';
import { ReportsCardComponent } from './report-cards/reports-card';
import { openedReport } from './report-view/opened-report';
import { type ReportPdf, ReportView } from './report-view/report-view';

/** Not in use yet: part of the agreed interface. */
@Component({
  selector: 'app-new-trip-summary',
  template: 'new-trip-summary works!',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewTripSummaryComponent {}

/** Trips. The report of engine hours has the same view. */
@Component({
  selector: 'app-trip-summary',
  imports: [ReportsCardComponent, ReportView],
  template: `
    <app-report-view [opened]="opened" [pdf]="pdf" [still]="true">
      <ng-template><app-reports-card report="TripSummary" [commonData]="opened.rows" /></ng-template>
    </app-report-view>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TripSummaryPage {
  protected readonly opened = openedReport();
  protected readonly pdf: ReportPdf = {
    name: 'trip report',
    // The end of the field's name picks the format: 'IdleDuration' goes through `durationText`,
    // while 'duration' is passed on unchanged, since case counts.
    cell: (row, field) => (field.endsWith('Duration') ? durationText(row[field]) : row[field]),
  };

  constructor() {
    const { reportData } = companyReportData;
    // Data that is not an array brings no message. `inject` works here because a constructor runs
    // in an injection context.
    if (Array.isArray(reportData) && !reportData.length)
      void inject(CommonService).presentAlert('OOPs', 'There is no report');
  }
}
