/*
 * Shows how one vehicle or employee spent the period, from either of two forms of result. If the
 * result has `tabs`, states and odometer are read from there and no row is shown; otherwise the
 * first row supplies them and the rest are just counted. The choice is made once, in field
 * initialisers that build on the ones above them, so their order has to stay. The PDF follows the
 * same choice of form.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { app } from '../../environments/environment';
import { StateTimes } from '../components/state-times/state-times';
import { isWorkforce } from '../domain/product-mode';
import type { ReportRow } from '../domain/reports/definition';
import { headsOf } from '../domain/reports/grids';
import { stateTimes, timesOf } from '../domain/state-times';
import type { ExecutiveSummaryRow } from '../interfaces/vehicle';
import { DigitsPipe, TextPipe } from '../services/texts';
import { DAY_EXPORT } from '../domain/reports/summaries';
import type { CardLook } from './report-cards/card-look';
import { ReportCard } from './report-cards/report-card';
import { openedReport } from './report-view/opened-report';
import { type ReportPdf, ReportView } from './report-view/report-view';

/** The answer for a single vehicle may hold its states and distance instead of a row. */
interface States {
  /**
   * If this is missing, the rows of the result itself are used.
   */
  summary?: readonly ReportRow[];
  odometer?: string | number;
}

/** How the first vehicle of a result spent the period. The PDF has all vehicles. */
@Component({
  selector: 'app-overall-summary',
  imports: [DigitsPipe, ReportCard, ReportView, StateTimes, TextPipe],
  template: `
    <app-report-view [opened]="opened" [pdf]="pdf">
      <ng-template>
        @if (row) {
          <app-report-card [row]="row" [look]="look" [heads]="heads">
            <app-state-times form="tall" [times]="times" [odometer]="odometer" />
          </app-report-card>
        } @else {
          <article class="card"><app-state-times form="tall" [times]="times" [odometer]="odometer" /></article>
        }
        @if (others > 0) {
          <p>{{ others | n }} {{ 'more in the PDF' | t }}</p>
        }
      </ng-template>
    </app-report-view>
  `,
  styles: `
    app-report-card,
    article {
      margin: 12px;
    }
    article {
      padding: 4px 16px 16px;
    }
    app-state-times {
      margin-block-start: 12px;
    }
    p {
      margin: 0 12px 16px;
      text-align: center;
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OverallSummaryPage {
  private readonly people = isWorkforce(app.entryPoint);
  private readonly sent = openedReport();
  /**
   * The cast changes the type alone. Whether `tabs` is there decides the form of the page, even if
   * it holds neither of the two fields.
   */
  private readonly states = this.sent.tabs as States | undefined;

  /**
   * Passes on the report and its rows but not `tabs`, so the report view gets a plain list in both
   * forms. An empty `summary` is kept; the fallback is for a missing one.
   */
  protected readonly opened = { report: this.sent.report, rows: this.states?.summary ?? this.sent.rows };
  /**
   * Also undefined if there are no rows, which leads the template to the card without fields.
   */
  protected readonly row = this.states ? undefined : this.opened.rows.at(0);
  /**
   * Five rows give 4, shown as more in the PDF. Without a row it is 0 and not -1, and the line is
   * left out.
   */
  protected readonly others = this.row ? this.opened.rows.length - 1 : 0;
  /**
   * States become pairs such as `['Idle', '0:01:00:00']`, with the status made a text first. In
   * the other form a missing row is replaced by an empty object, so `timesOf` has something to
   * read.
   */
  protected readonly times = this.states
    ? stateTimes(this.opened.rows.map(({ status, duration }) => [String(status), duration]))
    : timesOf(this.row ?? {}, this.people);
  /**
   * `??` keeps an odometer of 0, which `||` would skip. In the form with states there is no row,
   * so a missing odometer stays undefined.
   */
  protected readonly odometer = this.people
    ? undefined
    : (this.states?.odometer ?? (this.row as ExecutiveSummaryRow | undefined)?.odometer);

  protected readonly look: CardLook = {
    key: 'overallSummaryReport',
    title: 'plateNo',
    fields: ['begin', 'beginLocation', 'end', 'endLocation', 'maxSpeed'],
  };
  /**
   * Here the rows are passed, unlike on the executive summary's cards, so `opened` and `look` must
   * both be set by now.
   */
  protected readonly heads = headsOf(this.look.key, this.opened.rows, app);
  /**
   * The columns must fit the rows in `opened`: state rows are read for `status` and `duration`,
   * vehicle rows for the fields of `DAY_EXPORT`.
   */
  protected readonly pdf: ReportPdf = {
    name: 'Over all summary',
    columns: this.states
      ? [
          ['Status', 'status'],
          ['Duration', 'duration'],
        ]
      : DAY_EXPORT,
  };
}
