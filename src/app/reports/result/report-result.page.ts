import { ChangeDetectionStrategy, Component, computed, signal } from '@angular/core';
import { app, companyReportData } from '../../../environments/environment';
import { Blank } from '../../components/answer/blank';
import { More } from '../../components/answer/more';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Plate } from '../../components/plate/plate';
import { cellOf } from '../../domain/reports/cells';
import type { ReportRow } from '../../domain/reports/definition';
import { gridOf } from '../../domain/reports/grids';
import { REPORTS } from '../../domain/reports/reports';
import { addressParam } from '../../services/address-param';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { isFigure } from '../../shared-mod/data-grid/columns';

const PAGE = 30;

/** The last report's result on a phone: one card a row, in the columns of its grid. */
@Component({
  selector: 'app-report-result',
  imports: [Blank, DigitsPipe, More, PageFrame, Plate, TextPipe],
  template: `
    <app-frame [title]="title()" [back]="'/reports/' + plateNo()">
      @if (rows().length) {
        @for (card of cards(); track $index) {
          <article class="card">
            @if (card.plate) {
              <app-plate [name]="card.plate" />
            }
            <dl>
              @for (fact of card.facts; track fact.head) {
                <dt>{{ fact.head | t }}</dt>
                <dd>
                  <bdi>{{ fact.text === null ? '--' : isFigure(fact.text) ? (fact.text | n) : fact.text }}</bdi>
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
      display: grid;
      grid-template-columns: auto minmax(0, 1fr);
      gap: 4px 16px;
      margin-block-start: 8px;
    }
    dt {
      color: var(--text-2);
    }
    dd {
      text-align: end;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReportResultPage {
  protected readonly plateNo = addressParam('plateNo');
  private readonly key = addressParam('key');
  protected readonly isFigure = isFigure;
  protected readonly page = PAGE;
  protected readonly size = signal(PAGE);

  protected readonly title = computed(() => REPORTS.find(({ key }) => key === this.key())?.name ?? 'Reports');
  protected readonly rows = computed((): readonly ReportRow[] => {
    const data = companyReportData.reportData;
    const rows = Array.isArray(data) ? data : Object.values(data ?? {}).flat();
    return rows as readonly ReportRow[];
  });
  protected readonly cards = computed(() => {
    const columns = gridOf(this.key(), this.rows(), app);
    const [first, ...others] = columns;
    const plated = first && /plate/i.test(first[1]) && app.entryPoint !== 'VAV';
    return this.rows()
      .slice(0, this.size())
      .map(row => ({
        plate: plated ? String(row[first[1]] ?? '') : '',
        facts: (plated ? others : columns).map(([head, field]) => ({ head, text: cellOf(row, field) })),
      }));
  });
}
