/*
 * Shows the alerts of an opened report as a searchable list and describes their PDF. The rows are
 * mapped once through `readAlert`, and both the list and the PDF start from that mapped array. The
 * search text lives in one signal of the report component: the report view is bound to it both
 * ways, and the grid component hands it on to `app-alerts`.
 */
import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { app } from '../../environments/environment';
import { AlertsComponent } from '../components/alerts/alerts';
import { newestFirst, readAlert } from '../domain/alerts';
import { isWorkforce } from '../domain/product-mode';
import { exportedCell } from '../domain/reports/cells';
import type { VehicleAlert } from '../interfaces/alerts';
import { openedReport } from './report-view/opened-report';
import { type ReportPdf, ReportView } from './report-view/report-view';

@Component({
  selector: 'app-grid-alert',
  imports: [AlertsComponent],
  template: `<app-alerts mode="reports" [searchInput]="search()" [commonData]="alertReport()" />`,
  styles: `
    :host {
      display: block;
      overflow: hidden;
    }
    /* no line above the first alert: nothing stands above it */
    app-alerts {
      margin-block-start: -1px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridAlertComponent {
  readonly alertReport = input.required<readonly VehicleAlert[]>();
  readonly search = input('');
}

/** Not in use yet: part of the agreed interface. */
@Component({
  selector: 'app-table-alert',
  template: 'table-alert works!',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableAlertComponent {}

/** What vehicles reported, newest first. */
@Component({
  selector: 'app-alert-report',
  imports: [GridAlertComponent, ReportView],
  template: `
    <app-report-view find="Plate No or alert type" [opened]="opened" [pdf]="pdf" [(search)]="search">
      <ng-template>
        <app-grid-alert class="card" [alertReport]="alert" [search]="search()" />
      </ng-template>
    </app-report-view>
  `,
  styles: `
    app-grid-alert {
      margin: 12px;
      padding-inline: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertReportComponent {
  protected readonly opened = openedReport();
  protected readonly search = signal('');
  /**
   * The cast through `unknown` changes the type and nothing at run time; `readAlert` does the real
   * conversion. It runs at construction and reads `opened`, so that field has to stay above this
   * one.
   */
  protected readonly alert = (this.opened.rows as unknown as readonly VehicleAlert[]).map(readAlert);
  protected readonly pdf: ReportPdf = {
    name: 'Alert report',
    // Runs when the rows are asked for, not when the page opens. The whole list goes in, whatever
    // the search text is, and each alert is spread into a new object, which gives plain rows with
    // the same fields.
    rows: () => newestFirst(this.alert).map(alert => ({ ...alert })),
    columns: [
      ['Plate No', 'plateNo'],
      ['Operator Name', 'operatorName'],
      ['Alert Types', 'alertTypes'],
      ['Date & Time', 'timeStamp'],
    ],
    // Cell texts depend on the product mode, so it is passed along with the row and field.
    cell: (row, field) => exportedCell(row, field, isWorkforce(app.entryPoint)),
  };
}
