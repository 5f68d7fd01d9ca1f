/*
 * Draws one column for each row of the opened report, as high as the distance of that day. The
 * rows become columns once, when the component is made, and the step follows from the highest of
 * them.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Columns } from '../components/chart/columns';
import { openedReport } from './report-view/opened-report';
import { ReportView } from './report-view/report-view';

/** How far a vehicle went on each day. */
@Component({
  selector: 'app-week-odometer-report',
  imports: [Columns, ReportView],
  template: `
    <app-report-view [opened]="opened">
      <ng-template>
        <section class="card">
          <h2>Odometer in kilometers</h2>
          <app-columns color="#26c281" y="km" [columns]="days" [step]="step" />
        </section>
      </ng-template>
    </app-report-view>
  `,
  styles: `
    section {
      margin: 12px;
      padding: 12px 16px 16px;
    }
    app-columns {
      block-size: 260px;
      margin-block-start: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WeekOdometerReportComponent {
  protected readonly opened = openedReport();
  /**
   * A date such as 'yyyy-mm-07' gives the name '07', and a missing date an empty name. '12.9'
   * counts as 12, and a missing or unreadable distance as 0.
   */
  protected readonly days = this.opened.rows.map(({ date, odometer }) => ({
    name: String(date ?? '').split('-')[2] ?? '',
    value: parseInt(String(odometer ?? ''), 10) || 0,
  }));
  /**
   * A tenth of the highest value: 84 gives 8. The leading 0 keeps an empty list from giving
   * -Infinity.
   */
  protected readonly step = Math.round(Math.max(0, ...this.days.map(({ value }) => value)) / 10);
}
