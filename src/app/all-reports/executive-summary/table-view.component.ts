/*
 * Shows the executive summary as a table whose first column joins plate, operator and group. Most
 * columns are described twice: `value` gives the grid a plain text, and a cell template draws the
 * richer form from the same row, so a change to one has to be matched in the other. The product
 * mode picks one list of durations, and that list yields both the columns and their coloured
 * cells.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { app } from '../../../environments/environment';
import { Icon } from '../../components/icon/icon';
import { FullPlate } from '../../components/plate/full-plate';
import { Plate } from '../../components/plate/plate';
import { isWorkforce } from '../../domain/product-mode';
import { durationText } from '../../domain/reports/cells';
import type { ReportRow } from '../../domain/reports/definition';
import { fullName, textOf } from '../../domain/text';
import { DigitsPipe, Texts } from '../../services/texts';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { type SummaryColumn, SummaryGrid } from '../summary-grid/summary-grid';
import { alertCounts } from './alert-counts';

/**
 * Used for the grid's text and for the plate in the template, so both agree. Vehicles' plates are
 * put in capitals, `khb 1207` becoming `KHB 1207`, while the workforce product keeps the text as
 * written.
 */
const plate = (row: ReportRow) => {
  const name = textOf(row['plateNo']);
  return isWorkforce(app.entryPoint) ? name : name.toUpperCase();
};
/**
 * Three lines in the order that the column's heading names them. The full name is made from the
 * result of `plate`, just as the template pipes it through `fullPlate`.
 */
const whose = (row: ReportRow) =>
  [fullName(plate(row)), textOf(row['operatorName']), textOf(row['groupName'])].join('\n');
/**
 * One line for each type, such as `Speeding 3`. A row without counts gives an empty text.
 */
const alerts = (row: ReportRow) =>
  alertCounts(row)
    .map(({ type, count }) => `${type} ${count}`)
    .join('\n');

/**
 * `title` heads the column, `field` ties the column to its cell template, and `style` is the class
 * that sets `--color` for the cell's edge.
 */
type Time = readonly [title: string, field: string, style: string];

/** The durations, each in the colour that its status has in charts. */
const VEHICLES: readonly Time[] = [
  ['Running Duration', 'runningDuration', 'greencolumn'],
  ['Stop Duration', 'stopDuration', 'redcolumn'],
  ['Idle Duration', 'idleDuration', 'bluecolumn'],
  ['Towed Duration', 'towedDuration', 'pinkcolumn'],
];
/**
 * Takes the place of `VEHICLES` in the workforce product. The class names must be among those in
 * the component's styles, or the edge has no colour.
 */
const PEOPLE: readonly Time[] = [
  ['Working Duration', 'workingDuration', 'greencolumn'],
  ['Out Of Zone Duration', 'outofzoneDuration', 'redcolumn'],
  ['Idle Duration', 'idleDuration', 'bluecolumn'],
];

/**
 * The durations follow the first column in the order of `times`: the four for vehicles make 12
 * columns, the three for people 11. The style is dropped here, as only the template needs it.
 */
const columns = (times: readonly Time[]): readonly SummaryColumn[] => [
  ['Plate No. | Operator | Group', 'plateNo', { value: whose }],
  ...times.map(([title, field]): SummaryColumn => [title, field, { value: row => durationText(row[field]) }]),
  ['Max Speed', 'maxSpeed', { number: true }],
  ['Odometer', 'odometer', { number: true }],
  ['Alert Count', 'alertCount', { value: alerts }],
  ['Begin Time', 'begin'],
  ['Begin Location', 'beginLocation'],
  ['End Time', 'end'],
  ['End Location', 'endLocation'],
];

/** The executive summary as a table. */
@Component({
  selector: 'app-table-view',
  imports: [DigitsPipe, FullPlate, GridCell, Icon, Plate, SummaryGrid],
  template: `
    <app-summary-grid class="is-wide-first" name="Executive Summary" [rows]="tableData()" [columns]="columns">
      <ng-template gridCell="plateNo" let-row>
        <div class="whose">
          <app-plate size="s" [name]="plate(row) | fullPlate" />
          <span><app-icon name="user" />{{ row.operatorName }}</span>
          <span><app-icon name="stack-simple" />{{ row.groupName }}</span>
        </div>
      </ng-template>
      @for (time of times; track time[1]) {
        <ng-template [gridCell]="time[1]" let-row>
          <span class="num time" [class]="time[2]">
            <bdi>{{ duration(durationText(row[time[1]])) }}</bdi>
          </span>
        </ng-template>
      }
      <ng-template gridCell="alertCount" let-row>
        <div class="alerts">
          @for (alert of alertCounts(row); track alert.type) {
            <span
              >{{ alert.type }} <b class="num">{{ alert.count | n }}</b></span
            >
          }
        </div>
      </ng-template>
    </app-summary-grid>
  `,
  styles: `
    :host {
      display: block;
      block-size: 100%;
    }
    .whose {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: 6px 12px;
      padding-block: 8px;
      app-plate {
        grid-column: 1 / -1;
        padding-block-end: 6px;
        border-block-end: 1px dashed var(--line-strong);
      }
    }
    span {
      display: flex;
      align-items: center;
      gap: 6px;
    }
    .time {
      padding-inline-start: 8px;
      border-inline-start: 3px solid var(--color);
    }
    .greencolumn {
      --color: #36eb9d;
    }
    .redcolumn {
      --color: #eb3636;
    }
    .bluecolumn {
      --color: #36a2eb;
    }
    .pinkcolumn {
      --color: #eb368d;
    }
    .alerts {
      display: grid;
      grid-template-columns: auto auto;
      justify-content: start;
      gap: 4px 12px;
    }
    b {
      min-inline-size: 20px;
      padding-inline: 5px;
      border-radius: 10px;
      background: var(--ink-900);
      color: #fff;
      font: 600 12px/20px var(--font);
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableViewComponent {
  readonly tableData = input.required<readonly ReportRow[]>();

  /**
   * Has to stay above `columns`, which is built from it. The template loops over the same list, so
   * no duration column is left without its coloured cell.
   */
  protected readonly times = isWorkforce(app.entryPoint) ? PEOPLE : VEHICLES;
  /**
   * The name on the right is the function above, not this field, which would need `this.`.
   */
  protected readonly columns = columns(this.times);
  /**
   * Set as a field so that the template can call it. There its result goes on through `duration`,
   * while the grid's `value` stops at this text.
   */
  protected readonly durationText = durationText;
  /**
   * Taken off the service, so it is no longer called on `Texts` and has to work without that as
   * its `this`.
   */
  protected readonly duration = inject(Texts).duration;
  protected readonly plate = plate;
  protected readonly alertCounts = alertCounts;
}
