import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { SearchReportService } from '../../services/lists/list-filters';
import { openedReport } from '../report-view/opened-report';
import { type ReportPdf, ReportView } from '../report-view/report-view';
import { Tabbed } from '../report-view/tabbed';
import { GridViewDrvComponent } from './grid-view-drv.component';
import { wholeScore } from './score';
import { TableViewDrvComponent } from './table-view-drv.component';

/** How vehicles were driven on a day, as cards or as a table. */
@Component({
  selector: 'app-driver-behaviour',
  imports: [Blank, GridViewDrvComponent, ReportView, SearchReportService, TableViewDrvComponent, Tabbed],
  template: `
    <app-report-view find="Plate No" [opened]="opened" [pdf]="pdf" [still]="true" [(search)]="search">
      <ng-template>
        <app-tabbed [tabs]="['Cards', 'Table']" [(tab)]="view">
          @let rows = opened.rows | searchReport: search();
          @if (!rows.length) {
            <app-blank [answer]="{ state: 'ready' }" empty="No vehicle matches the search" />
          } @else if (view() === 'Cards') {
            <app-grid-view-drv [commonData]="rows" />
          } @else {
            @defer (on immediate) {
              <app-table-view-drv [tableData]="rows" />
            }
          }
        </app-tabbed>
      </ng-template>
    </app-report-view>
  `,
  styles: `
    app-blank {
      margin-block-start: 24px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DriverBehaviourComponent {
  protected readonly opened = openedReport();
  protected readonly search = signal('');
  protected readonly view = signal('Cards');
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
      ['Idle', 'excessiveIdling'],
      ['Fuel Consumption', 'fuelConsumption'],
      ['Over All Score', 'overAllScore'],
      ['Running', 'runningDuration'],
      ['Speed', 'topSpeed'],
    ],
    cell: (row, field) => (field === 'overAllScore' ? wholeScore(row[field]) : row[field]),
  };
}
