/*
 * Shows driving figures as a table. `COLUMNS` sets the order and headings, and the templates below
 * replace the plain cell of some columns with a plate or a badge. A template finds its column by
 * the field's name, so a field renamed in one place has to be renamed in the other.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { FullPlate } from '../../components/plate/full-plate';
import { Plate } from '../../components/plate/plate';
import { Driving } from '../../components/report-grid/driving';
import type { ReportRow } from '../../domain/reports/definition';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { type SummaryColumn, SummaryGrid } from '../summary-grid/summary-grid';
import { wholeScore } from './score';

/**
 * Shared by the columns that hold figures. Where a column needs more options, this is spread into
 * a new object, so the shared one is not changed.
 */
const FIGURE = { number: true };

/**
 * An entry is heading, field and, if needed, options. The score has a `value` of its own: `87 %`
 * counts as the number 87 for the grid, and the cell's template calls the same function, so both
 * agree.
 */
const COLUMNS: readonly SummaryColumn[] = [
  ['Driver', 'driverName'],
  ['Plate No.', 'plateNo'],
  ['Overall Score', 'overAllScore', { ...FIGURE, value: row => wholeScore(row['overAllScore']) }],
  ['Excessive Idling', 'excessiveIdling'],
  ['Running Duration', 'runningDuration'],
  ['Engine ON Duration', 'engineOnDuration'],
  ['Top Speed', 'topSpeed', FIGURE],
  ['Average Speed', 'avgSpeed', FIGURE],
  ['Harsh Braking', 'HARSHBRAKING', FIGURE],
  ['Harsh Acceleration', 'HARSHACCELERATION', FIGURE],
  ['Drift', 'DRIFT', FIGURE],
  ['Tilt', 'TILT', FIGURE],
  ['Distance Travelled', 'distanceTravelled', FIGURE],
  ['Average Fuel Consumption', 'fuelConsumption', FIGURE],
];

/** How vehicles were driven, as a table. */
@Component({
  selector: 'app-table-view-drv',
  imports: [Driving, FullPlate, GridCell, Plate, SummaryGrid],
  template: `
    <app-summary-grid name="Driver behaviour report" [rows]="tableData()" [columns]="columns">
      <ng-template gridCell="plateNo" let-row><app-plate size="s" [name]="row.plateNo | fullPlate" /></ng-template>
      <ng-template gridCell="overAllScore" let-row>
        <app-driving field="overAllScore" [value]="score(row.overAllScore)" />
      </ng-template>
      @for (field of badges; track field) {
        <ng-template [gridCell]="field" let-row><app-driving [field]="field" [value]="row[field]" /></ng-template>
      }
    </app-summary-grid>
  `,
  styles: `
    :host {
      display: block;
      block-size: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableViewDrvComponent {
  readonly tableData = input.required<readonly ReportRow[]>();

  protected readonly columns = COLUMNS;
  /**
   * These fields get a badge with the value as it was sent. The score has a separate template
   * because it must go through `wholeScore` first. `as const` keeps the names as literal types,
   * where a plain array would widen them to `string`.
   */
  protected readonly badges = ['topSpeed', 'avgSpeed', 'HARSHBRAKING'] as const;
  protected readonly score = wholeScore;
}
