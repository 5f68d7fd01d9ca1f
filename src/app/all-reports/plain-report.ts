/*
 * Shows a result as cards without a definition written by hand. The look is derived from the
 * report's grid columns and the rows, then given to ReportCards. It has no `where`, so no card
 * counts as placed on a map.
 */
import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { app } from '../../environments/environment';
import { PLATE_FIELDS } from '../components/report-grid/columns';
import { gridOf } from '../domain/reports/grids';
import type { CardLook } from './report-cards/card-look';
import { ReportCards } from './report-cards/report-cards';
import { openedReport } from './report-view/opened-report';
import { ReportView } from './report-view/report-view';

/** A report without a view of its own: cards in the columns of its grid. */
@Component({
  selector: 'app-plain-report',
  imports: [ReportCards, ReportView],
  template: `
    <app-report-view [opened]="opened" [still]="true">
      <ng-template><app-report-cards [look]="look()" [commonData]="opened.rows" [displayCount]="30" /></ng-template>
    </app-report-view>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlainReport {
  protected readonly opened = openedReport();
  /**
   * The first plate field becomes the heading, or else the first field. It is then left out below:
   * fields a, b, c with b as the plate give the title b and the fields a, c.
   */
  protected readonly look = computed((): CardLook => {
    const key = this.opened.report?.key ?? '';
    const fields = gridOf(key, this.opened.rows, app).map(([, field]) => field);
    const title = fields.find(field => PLATE_FIELDS.includes(field)) ?? fields[0];
    return { key, title, fields: fields.filter(field => field !== title) };
  });
}
