/*
 * Shows a result whose rows are grouped under tab names, with the cards of one tab at a time. The
 * selected tab drives the page: `gridData` takes its rows, and `look` works out the title and
 * fields from them, so a change of tab recomputes both. A tab without rows shows the blank answer
 * in place of cards.
 */
import { ChangeDetectionStrategy, Component, computed, signal } from '@angular/core';
import { app } from '../../environments/environment';
import { Blank } from '../components/answer/blank';
import { positionIn } from '../domain/reports/cells';
import { gridOf } from '../domain/reports/grids';
import type { CardLook } from './report-cards/card-look';
import { ReportCards } from './report-cards/report-cards';
import { openedReport } from './report-view/opened-report';
import { ReportView } from './report-view/report-view';
import { Tabbed } from './report-view/tabbed';

const SUMMARY = 'Summary';

/** The daily figures of vehicles, with further tabs for offences such as speeding. The server names the tabs. */
@Component({
  selector: 'app-common-report',
  imports: [Blank, ReportCards, ReportView, Tabbed],
  template: `
    <app-report-view [opened]="opened" [still]="true">
      <ng-template>
        <app-tabbed [tabs]="header" [(tab)]="selectedTab">
          @if (gridData().length) {
            <app-report-cards [look]="look()" [commonData]="gridData()" />
          } @else {
            <app-blank [answer]="{ state: 'ready' }" />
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
export class CommonReportComponent {
  protected readonly opened = openedReport();
  private readonly data = this.opened.tabs ?? {};
  protected readonly header = Object.keys(this.data);
  /**
   * Opens on the summary wherever it stands: tabs `Speeding`, `Summary` start at the second.
   * Without a summary the first tab is taken, and without any tabs the value is undefined, which
   * `gridData` turns into an empty list.
   */
  protected readonly selectedTab = signal(this.header.includes(SUMMARY) ? SUMMARY : this.header[0]);
  protected readonly gridData = computed(() => this.data[this.selectedTab()] ?? []);

  protected readonly look = computed((): CardLook => {
    // Each column is a pair of heading and field. The first field becomes the card's title and the
    // rest its lines; those whose name ends in `Duration`, such as `idleDuration`, are marked as
    // durations.
    const [title, ...fields] = gridOf('commonReport', this.gridData(), app).map(([, field]) => field);
    return {
      key: 'commonReport',
      title,
      fields,
      durations: fields.filter(field => field.endsWith('Duration')),
      // Gives a place only if the text holds a position; otherwise the empty result of
      // `positionIn` is passed on.
      where: row => {
        const at = positionIn(row['Violation Place']);
        return at && { at, as: 'start' };
      },
    };
  });
}
