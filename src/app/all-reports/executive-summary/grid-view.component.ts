/*
 * Draws one executive summary card for each row. The card list repeats the `*card` template and
 * passes it the row; no page size is given here, so the list's own default applies.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { CardList, CardOf } from '../../components/card-list/card-list';
import type { ReportRow } from '../../domain/reports/definition';
import { ExecutiveSummaryCardComponent } from './executive-summary-card.component';

/** The executive summary as cards. */
@Component({
  selector: 'app-grid-view',
  imports: [CardList, CardOf, ExecutiveSummaryCardComponent],
  template: `
    <app-card-list>
      <app-executive-summary-card *card="let row of gridData()" [commonData]="row" />
    </app-card-list>
  `,
  styles: `
    :host {
      display: block;
      padding: 12px 12px 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridViewComponent {
  readonly gridData = input.required<readonly ReportRow[]>();
}
