import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { openedReport } from '../report-view/opened-report';
import { type ReportPdf, ReportView } from '../report-view/report-view';
import type { CardLook } from './card-look';
import { ReportCards } from './report-cards';

/** A view of a report that is only a list of cards. */
export interface ListDefinition extends CardLook {
  /** How many rows are shown at first, and are added near the end of the list. Without it all rows are shown. */
  page?: number;
  pdf?: ReportPdf;
}

/** The template for such a view. Its class only has the definition, `of`. */
export const LIST_TEMPLATE = '<app-report-list [of]="of" />';

@Component({
  selector: 'app-report-list',
  imports: [ReportCards, ReportView],
  template: `
    <app-report-view [opened]="opened" [pdf]="of().pdf" [still]="true">
      <ng-template>
        <app-report-cards [look]="of()" [commonData]="opened.rows" [displayCount]="of().page" />
      </ng-template>
    </app-report-view>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportList {
  readonly of = input.required<ListDefinition>();
  protected readonly opened = openedReport();
}
