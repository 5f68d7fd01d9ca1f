import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { openedReport } from '../report-view/opened-report';
import { type ReportPdf, ReportView } from '../report-view/report-view';
import type { CardLook } from './card-look';
import { ReportCards } from './report-cards';

/** A view that shows a card for each row, and no more. */
export interface ListDefinition extends CardLook {
  /** So many rows at first, and as many more towards their end; without it all of them. */
  page?: number;
  pdf?: ReportPdf;
}

/** The template of a view that is no more than its definition `of`. */
export const LIST = '<app-report-list [of]="of" />';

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
