import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { Plate } from '../../components/plate/plate';
import type { ReportRow } from '../../domain/reports/definition';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { textOf } from '../../domain/text';
import { DigitsPipe } from '../../services/texts';
import { type SummaryColumn, SummaryGrid } from '../summary-grid/summary-grid';
import { wholeScore } from './score';

const FIGURE = { number: true };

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

/** Fields that stand in a badge. */
const BADGES = { overAllScore: 'green', topSpeed: 'orange', avgSpeed: 'yellow', HARSHBRAKING: 'brown' };

/** How vehicles were driven, as a table. */
@Component({
  selector: 'app-table-view-drv',
  imports: [DigitsPipe, GridCell, Plate, SummaryGrid],
  template: `
    <app-summary-grid name="Driver behaviour report" [rows]="tableData()" [columns]="columns">
      <ng-template gridCell="plateNo" let-row><app-plate size="s" [name]="row.plateNo" /></ng-template>
      @for (badge of badges; track badge.field) {
        <ng-template [gridCell]="badge.field" let-row>
          @if (figure(row, badge.field); as figure) {
            <b class="num" dir="ltr" [class]="badge.color">{{ '+' + figure | n }}</b>
          } @else {
            --
          }
        </ng-template>
      }
    </app-summary-grid>
  `,
  styles: `
    :host {
      display: block;
      block-size: 100%;
    }
    b {
      padding: 3px 9px;
      border-radius: 11px;
      font-weight: 600;
      color: #fff;
    }
    .green {
      background: #157a41;
    }
    .orange {
      background: #b8560a;
    }
    .yellow {
      background: #f4d642;
      color: var(--ink-900);
    }
    .brown {
      background: #7d410f;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableViewDrvComponent {
  readonly tableData = input.required<readonly ReportRow[]>();

  protected readonly columns = COLUMNS;
  protected readonly badges = Object.entries(BADGES).map(([field, color]) => ({ field, color }));
  protected readonly figure = (row: ReportRow, field: string) =>
    textOf(field === 'overAllScore' ? wholeScore(row[field]) : row[field]);
}
