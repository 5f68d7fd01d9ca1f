/*
 * Shows the rows of the last report as cards, a page at a time. The rows are not asked for again
 * but come from the shared `companyReportData`, so a report must have run before; without rows, a
 * message asks the user to run one. The key in the address decides the title and the columns, and
 * the plate leads back to the form's page.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { isWorkforce } from '../../domain/product-mode';
import { app, companyReportData } from '../../../environments/environment';
import { Blank } from '../../components/answer/blank';
import { More } from '../../components/answer/more';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Plate } from '../../components/plate/plate';
import { columnOf, PLATES } from '../../components/report-grid/columns';
import type { ReportRow } from '../../domain/reports/definition';
import { gridOf } from '../../domain/reports/grids';
import { REPORTS } from '../../domain/reports/reports';
import { addressParam } from '../../services/address-param';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { isFigure } from '../../shared-mod/data-grid/columns';

/**
 * Both the first number of cards and the step by which it grows: 30, 60, 90.
 */
const PAGE = 30;

/** The last report's result on a phone: one card a row, in the columns of its grid. */
@Component({
  selector: 'app-report-result',
  imports: [Blank, DigitsPipe, More, PageFrame, Plate, TextPipe],
  template: `
    <app-frame [title]="title()" [leaving]="leave">
      @if (rows().length) {
        @for (card of cards(); track $index) {
          <article class="card">
            @if (card.plate) {
              <app-plate [name]="card.plate" />
            }
            <dl class="facts facts--columns">
              @for (fact of card.facts; track fact.head) {
                <dt>{{ fact.head | t }}</dt>
                <dd>
                  <bdi>{{ fact.figure ? (fact.text | n) : (fact.text ?? '--') }}</bdi>
                </dd>
              }
            </dl>
          </article>
        }
        <app-more (more)="size.set(size() + page)" />
      } @else {
        <app-blank class="card" [answer]="{ state: 'ready' }" why="Choose a report and run it again" />
      }
    </app-frame>
  `,
  styles: `
    article {
      margin: 12px;
      padding: 12px 16px;
    }
    dl {
      margin-block-start: 10px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReportResultPage {
  private readonly nav = inject(NavController);
  private readonly plateNo: string = inject(ActivatedRoute).snapshot.params['plateNo'];
  private readonly key = addressParam('key');
  protected readonly page = PAGE;
  protected readonly size = signal(PAGE);

  /**
   * The plate may be the text "null", which leads back to the reports of the whole fleet.
   */
  protected readonly leave = () => void this.nav.navigateBack(['/reports', this.plateNo]);

  protected readonly title = computed(() => REPORTS.find(({ key }) => key === this.key())?.name ?? 'Reports');
  protected readonly rows = computed((): readonly ReportRow[] => {
    const data = companyReportData.reportData;
    // An object of lists is joined into one: { a: [r1, r2], b: [r3] } gives [r1, r2, r3]. Null or
    // undefined gives an empty list.
    const rows = Array.isArray(data) ? data : Object.values(data ?? {}).flat();
    return rows as readonly ReportRow[];
  });
  protected readonly cards = computed(() => {
    // Chosen from all rows, not just those drawn, so showing more cards does not change the
    // columns.
    const columns = gridOf(this.key(), this.rows(), app).map(columnOf);
    // If the first column holds plates, it becomes the card's heading, and `+plated` (1 or 0)
    // leaves it out of the facts. With no columns at all, the `?.` avoids an error.
    const plated = !isWorkforce(app.entryPoint) && PLATES.includes(columns[0]?.field);
    return this.rows()
      .slice(0, this.size())
      .map(row => ({
        plate: plated ? String(row[columns[0].field] ?? '') : '',
        facts: columns.slice(+plated).map(({ head, value, number }) => {
          // In a number column, a text such as "12.5" is tested as the number 12.5, though the
          // card shows the text itself. `?? NaN` is needed because `Number(null)` is 0, so a
          // missing value would pass for a number.
          const text = value(row);
          return { head, text, figure: isFigure(number && !isNaN(Number(text ?? NaN)) ? Number(text) : text) };
        }),
      }));
  });
}
