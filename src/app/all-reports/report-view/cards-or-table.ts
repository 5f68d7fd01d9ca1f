/*
 * Lets the user search a result and switch between two forms of it. The search text is shared both
 * ways with ReportView, which holds the search field, and the filtered rows go to the template of
 * the chosen tab. A result that is empty from the start is handled by ReportView; the blank here
 * is for a search that finds nothing.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, contentChild, input, signal, TemplateRef } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import type { ReportRow } from '../../domain/reports/definition';
import { SearchReportService } from '../../services/lists/list-filters';
import { openedReport } from './opened-report';
import { type ReportPdf, ReportView } from './report-view';
import { Tabbed } from './tabbed';

/**
 * A report's result with a search, shown as cards or as a table. Its content is a template `#cards` and one `#table`,
 * which get the rows.
 */
@Component({
  selector: 'app-cards-or-table',
  imports: [Blank, NgTemplateOutlet, ReportView, SearchReportService, Tabbed],
  template: `
    <app-report-view find="Plate No" [opened]="opened" [pdf]="pdf()" [still]="true" [(search)]="search">
      <ng-template>
        <app-tabbed [tabs]="['Cards', 'Table']" [(tab)]="view">
          @let rows = opened.rows | searchReport: search();
          @if (rows.length) {
            @let form = view() === 'Cards' ? cards() : table();
            <ng-container *ngTemplateOutlet="form; context: { $implicit: rows }" />
          } @else {
            <app-blank [answer]="{ state: 'ready' }" empty="No vehicle matches the search" />
          }
        </app-tabbed>
      </ng-template>
    </app-report-view>
  `,
  styles: `
    :host {
      display: contents;
    }
    app-blank {
      margin-block-start: 24px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardsOrTable {
  /**
   * The search does not narrow the file: unless the definition has its own `rows`, the whole
   * result is written.
   */
  readonly pdf = input.required<ReportPdf>();
  /**
   * Both templates must be given, although only one is drawn at a time.
   */
  protected readonly cards = contentChild.required<TemplateRef<{ $implicit: readonly ReportRow[] }>>('cards');
  protected readonly table = contentChild.required<TemplateRef<{ $implicit: readonly ReportRow[] }>>('table');

  protected readonly opened = openedReport();
  protected readonly search = signal('');
  /**
   * Must equal a tab's name in the template; any value other than 'Cards' draws the table.
   */
  protected readonly view = signal('Cards');
}
