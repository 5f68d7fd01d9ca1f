import { ChangeDetectionStrategy, Component } from '@angular/core';
import { CardsOrTable } from '../report-view/cards-or-table';
import type { ReportPdf } from '../report-view/report-view';
import { GridViewDrvComponent } from './grid-view-drv.component';
import { wholeScore } from './score';
import { TableViewDrvComponent } from './table-view-drv.component';

/** How vehicles were driven on a day. */
@Component({
  selector: 'app-driver-behaviour',
  imports: [CardsOrTable, GridViewDrvComponent, TableViewDrvComponent],
  template: `
    <app-cards-or-table [pdf]="pdf">
      <ng-template #cards let-rows><app-grid-view-drv [commonData]="rows" /></ng-template>
      <ng-template #table let-rows>
        @defer (on immediate) {
          <app-table-view-drv [tableData]="rows" />
        }
      </ng-template>
    </app-cards-or-table>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DriverBehaviourComponent {
  /**
   * Each column is a heading and the row's field, so a heading can be reworded freely while the
   * field must match the data.
   */
  protected readonly pdf: ReportPdf = {
    name: 'Driver behaviour report',
    columns: [
      ['Plate No', 'plateNo'],
      ['Harsh Acceleration', 'HARSHACCELERATION'],
      ['Harsh Break', 'HARSHBRAKING'],
      ['Tilt', 'TILT'],
      ['AvgSpeed', 'avgSpeed'],
      ['Distance Travelled', 'distanceTravelled'],
      ['Driver Name', 'driverName'],
      ['Engine On', 'engineOnDuration'],
      ['Idle time', 'excessiveIdling'],
      ['Fuel Consumption', 'fuelConsumption'],
      ['Over All Score', 'overAllScore'],
      ['Running time', 'runningDuration'],
      ['Speed', 'topSpeed'],
    ],
    // A score of `87 %` is exported as 87, the same number that cards and table show. The other
    // fields go out as they were sent.
    cell: (row, field) => (field === 'overAllScore' ? wholeScore(row[field]) : row[field]),
  };
}
