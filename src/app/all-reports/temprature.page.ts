/*
 * Shows temperature readings on cards and hands the report view what it needs for a PDF. The page
 * opens the report once, passes its rows to the card component, and keeps a second list for the
 * PDF with only the rows that have a sensor. The card component turns a row into readings through
 * `sensorsOf` and `readingOf`, so the cards and the PDF rest on the same notion of a sensor.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { app } from '../../environments/environment';
import { CardList, CardOf } from '../components/card-list/card-list';
import { Sensor } from '../components/vehicle-card/sensor';
import { readingOf } from '../components/vehicle-card/values';
import { exportedCell } from '../domain/reports/cells';
import type { ReportRow } from '../domain/reports/definition';
import { columnsFor } from '../domain/reports/grids';
import { reportNamed } from '../domain/reports/reports';
import { sensorsOf } from '../domain/reports/sensors';
import { textOf } from '../domain/text';
import { DigitsPipe } from '../services/texts';
import type { CardLook } from './report-cards/card-look';
import { ReportCard } from './report-cards/report-card';
import { openedReport } from './report-view/opened-report';
import { type ReportPdf, ReportView } from './report-view/report-view';

/** Temperatures as cards: the reading of each sensor, and its allowed range. */
@Component({
  selector: 'app-temprature-card',
  imports: [CardList, CardOf, DigitsPipe, ReportCard, Sensor],
  template: `
    <app-card-list [page]="displayCount()">
      <app-report-card *card="let row of commonData()" [row]="row" [look]="look" [heads]="heads">
        <bdi end class="num">{{ textOf(row['TimeStamp']) | n }}</bdi>
        @for (reading of readingsOf(row); track $index) {
          <app-sensor [reading]="reading" />
        }
      </app-report-card>
    </app-card-list>
  `,
  styles: `
    :host {
      display: block;
      padding: 12px 12px 0;
    }
    bdi {
      font: var(--type-label);
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TempratureCardComponent {
  readonly commonData = input.required<readonly ReportRow[]>();
  readonly displayCount = input(30);

  /**
   * No fields, and no headings below, go to the card: the template itself puts the time and the
   * sensors inside it.
   */
  protected readonly look: CardLook = { key: 'temprature', title: 'PlateNo', fields: [] };
  protected readonly heads = new Map<string, string>();
  /**
   * The readings are worked out again at each call, so the template tracks them by position.
   */
  protected readonly readingsOf = (row: ReportRow) =>
    sensorsOf(row).map(({ value, sensor }) => readingOf(value, sensor));
  protected readonly textOf = textOf;
}

/** What the temperature sensors of vehicles have told. */
@Component({
  selector: 'app-temprature',
  imports: [ReportView, TempratureCardComponent],
  template: `
    <app-report-view [opened]="opened" [pdf]="pdf">
      <ng-template><app-temprature-card [commonData]="opened.rows" /></ng-template>
    </app-report-view>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TempraturePage {
  protected readonly opened = openedReport();
  /**
   * A length of 0 drops the row. The cards still get the full `opened.rows`. This field must stand
   * after `opened` and before `pdf`, as initialisers run in order.
   */
  private readonly told = this.opened.rows.filter(row => sensorsOf(row).length);
  protected readonly pdf: ReportPdf = {
    name: 'Temperature report',
    // The columns are made from this same list, so they fit its rows. If it is empty, `columnsFor`
    // is not called and there are no columns.
    rows: () => this.told,
    columns: this.told.length ? columnsFor(reportNamed('Temperature report')!.exported!, this.told, app) : [],
    cell: exportedCell,
  };
}
