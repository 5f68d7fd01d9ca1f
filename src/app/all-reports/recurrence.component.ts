/*
 * Lists the scheduled reports as cards, either alone or inside the report page. Both components
 * read the same shared list through `schedules`. The page uses it only to tell ReportView whether
 * there is anything to show, and the inner list reads it again for its cards. Long lists of plates
 * are folded behind their count.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { companyReportData } from '../../environments/environment';
import { CardList, CardOf } from '../components/card-list/card-list';
import { Plate } from '../components/plate/plate';
import { mailedReport, MOST_PLATES, type RecurrenceRecord } from '../domain/reports/schedule';
import { reportNamed } from '../domain/reports/reports';
import { DigitsPipe, TextPipe } from '../services/texts';
import type { OpenedReport } from './report-view/opened-report';
import { ReportView } from './report-view/report-view';

/**
 * A list that is null or undefined counts as empty, so callers can map it without a check.
 */
const schedules = () => (companyReportData.recurrenceData ?? []) as readonly RecurrenceRecord[];

/** The reports that come by mail, as they were last read. */
@Component({
  selector: 'app-recurrence',
  imports: [CardList, CardOf, DigitsPipe, NgTemplateOutlet, Plate, TextPipe],
  template: `
    <app-card-list>
      <article *card="let row of recurrencedata()" class="card">
        <div class="card__head">
          <h2>{{ mailedReport(row.type) | t }}</h2>
          <span class="chip">{{ row.status | t }}</span>
        </div>
        @let plates = platesOf(row);
        @if (plates.length > MOST_PLATES) {
          <details>
            <summary>{{ plates.length | n }} {{ 'vehicles' | t: plates.length }}</summary>
            <ng-container [ngTemplateOutlet]="all" [ngTemplateOutletContext]="{ plates }" />
          </details>
        } @else {
          <ng-container [ngTemplateOutlet]="all" [ngTemplateOutletContext]="{ plates }" />
        }
        <dl class="facts facts--columns">
          <dt>{{ 'Email Address' | t }}</dt>
          <dd>
            <bdi>{{ row.emailAddress?.replaceAll(',', ', ') || '--' }}</bdi>
          </dd>
          <dt>{{ 'Created On' | t }}</dt>
          <dd class="num">
            <bdi>{{ row.createdon || '--' | n }}</bdi>
          </dd>
        </dl>
      </article>
    </app-card-list>
    <ng-template #all let-plates="plates">
      <p>
        @for (plate of plates; track $index) {
          <app-plate size="s" [name]="plate" />
        }
      </p>
    </ng-template>
  `,
  styles: `
    :host {
      display: block;
    }
    article {
      padding: 14px 16px;
    }
    .chip {
      --st: var(--ink-500);
      padding-inline: 10px;
    }
    details {
      margin-block: 8px 12px;
    }
    summary {
      padding-block: 8px;
    }
    p {
      display: flex;
      flex-wrap: wrap;
      gap: 6px;
      margin-block: 8px 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecurrenceComponent {
  /**
   * Computed lazily: the list is read when the template first asks for it, not when the component
   * is created.
   */
  protected readonly recurrencedata = computed(schedules);
  /**
   * A template reaches only members of its class, so the imported function is made one, as is the
   * constant below.
   */
  protected readonly mailedReport = mailedReport;
  protected readonly MOST_PLATES = MOST_PLATES;
  /**
   * Empty parts are dropped, so 'A1,,B2,' gives A1 and B2, and the count in the summary is 2. A
   * missing text gives no plates, because splitting '' yields one empty part that the filter
   * removes. Plates are not trimmed, and repeated ones stay, which is why the template tracks them
   * by index.
   */
  protected readonly platesOf = ({ plateNoCon = '' }: RecurrenceRecord) => plateNoCon.split(',').filter(Boolean);
}

/** The same list at the address of a report's result. */
@Component({
  selector: 'app-recurrence-page',
  imports: [RecurrenceComponent, ReportView],
  template: `
    <app-report-view [opened]="opened()">
      <ng-template><app-recurrence /></ng-template>
    </app-report-view>
  `,
  styles: `
    app-recurrence {
      padding: 12px 12px 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecurrencePage {
  /**
   * Built here instead of with openedReport, because schedules are kept apart from reportData.
   * With no schedules the rows are empty, and ReportView shows its blank page instead of the list.
   */
  protected readonly opened = computed((): OpenedReport => ({
    report: reportNamed('Recurrence'),
    rows: schedules().map(row => ({ ...row })),
  }));
}
