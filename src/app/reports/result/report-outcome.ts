/*
 * Draws one run of a report and lets the user look up its rows or export them. The run comes from
 * the parent, which is told through `again` when the user wants another try. Exports take their
 * rows from the table and not from the run, because the table knows which rows its filter leaves.
 * Both kinds of export build on the same gathered data and go through the same `once`.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  input,
  output,
  viewChild,
} from '@angular/core';
import { app, serverUrl } from '../../../environments/environment';
import { settings } from '../../../environments/settings';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { isAmount } from '../../components/report-grid/columns';
import { TableComponent } from '../../components/report-grid/table.component';
import { isWorkforce } from '../../domain/product-mode';
import { exportedRows, placeOfRow } from '../../domain/reports/cells';
import { dayOf, startOf } from '../../domain/reports/dates';
import type { ReportResult } from '../../domain/reports/answer';
import type { ReportRow } from '../../domain/reports/definition';
import { exportColumns } from '../../domain/reports/grids';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { oneAtATime } from '../../services/one-at-a-time';
import { Texts, TextPipe } from '../../services/texts';
import { PlaceLinks } from '../../services/vehicle/place-links';
import type { Run } from '../report-run';
import { tripOf } from './trip';

/** The address of the spreadsheet that the server keeps of the last consolidated summary. */
const SHEET = '/home/ubuntu/imagesdirectory/ConsolidateSummaryReport.xls';

/**
 * The result of a report: its table, or a message if it is empty or has failed. The table is drawn before its rows have
 * come.
 */
@Component({
  selector: 'app-report-outcome',
  imports: [Blank, Icon, TableComponent, TextPipe],
  template: `
    @let shown = run();
    @let waiting = shown.state === 'loading';
    @if (shown.result || waiting) {
      <app-table
        [reportTitle]="shown.report.key"
        [result]="shown.result ?? nothing"
        [loading]="waiting"
        (picked)="look($event)"
      >
        <div class="joined" tools>
          @if (!waiting && sheet(); as address) {
            <a class="btn btn--s" target="_blank" rel="noopener" [href]="address">
              <app-icon name="file-xls" />{{ 'Excel' | t }}
            </a>
          } @else {
            <button type="button" class="btn btn--s" [disabled]="waiting" (click)="exportToExcel()">
              <app-icon name="file-xls" />{{ 'Excel' | t }}
            </button>
          }
          <button type="button" class="btn btn--s" [disabled]="waiting" (click)="createPdf()">
            <app-icon name="file-pdf" />{{ 'PDF' | t }}
          </button>
        </div>
      </app-table>
    } @else {
      <app-blank class="card" form="rows" [answer]="{ state: shown.state }" (again)="again.emit()" />
    }
  `,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportOutcome {
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly injector = inject(Injector);
  private readonly links = inject(PlaceLinks);
  private readonly texts = inject(Texts);

  readonly run = input.required<Run>();
  readonly again = output();

  private readonly grid = viewChild(TableComponent);
  private readonly once = oneAtATime();

  /**
   * Given to the table while a run has no result yet. As it is one object, the table's input keeps
   * the same reference while waiting.
   */
  protected readonly nothing: ReportResult = { rows: [] };
  /**
   * Null for reports other than "commonReport", which makes the template offer the export button
   * instead of a link. The day in the file name is that of the entry `fromDate`. `encodeURI` turns
   * the spaces and brackets of the name into %20, %5B and %5D, but leaves "?", "&" and "=" alone,
   * which the query needs.
   */
  protected readonly sheet = computed(() => {
    const { report, entries } = this.run();
    if (report.key !== 'commonReport') return null;
    const name = `Consolidate summary report[${dayOf(entries.fromDate)}].xls`;
    const path = settings.consolidatedSheet ?? SHEET;
    return encodeURI(`${serverUrl.web}/NewRirServlet?mode=reportDownload&url=${path}&filename=${name}`);
  });

  /** For a trip, shows where it began and ended. For any other row, opens its place on the public map. */
  protected look(row: ReportRow) {
    // The trip is tried first, so a row that counts as a trip opens the dialog even if it has a
    // place as well.
    const trip = tripOf(row);
    if (trip)
      return void this.dialogs.open(() => import('../map-modal/map-modal.component'), trip, 'sheet sheet--wide');
    // A row with neither a trip nor a place does nothing when picked.
    const place = placeOfRow(row);
    if (place) this.links.openAt(place);
  }

  /**
   * Gathers what both exports need. The table must be drawn; it is, as the export buttons are part
   * of its content.
   */
  private exported() {
    const { report, entries } = this.run();
    const grid = this.grid()!;
    const all = grid.rows();
    // The columns are chosen from all rows, not from the filtered ones, so `all` and `left` have
    // the same columns. `heads` and `amounts` are made from this list too and match by position.
    const columns = exportColumns(report, all, app);
    const left = grid.updateFilteredRows();
    const people = isWorkforce(app.entryPoint);
    // Null for a report that is not about a date; the spreadsheet's title then has no date in
    // parentheses.
    const date = report.dated ? startOf(entries.fromDate) : null;
    return {
      name: report.name,
      date,
      heads: columns.map(([head]) => head),
      amounts: columns.map(([, field]) => isAmount(field)),
      all: exportedRows(all, columns, people),
      left: report.filtered ? exportedRows(left, columns, people) : null,
    };
  }

  /**
   * The rows are gathered inside the callback, so the PDF shows the filter as it is when the
   * export starts. `left` is null for reports without a filter.
   */
  protected createPdf = () =>
    this.once(() => {
      const { name, date, heads, all, left } = this.exported();
      return this.common.createPdf(heads, all, left, name, 'desktop', name, date);
    });
  protected exportToExcel = () =>
    this.once(async () => {
      // Gathered before the first `await`: a filter that the user changes while the exporter is
      // loading has no effect on which rows are exported.
      const { name, date, heads, amounts, all, left } = this.exported();
      const title = date ? `${this.texts.t(name)} (${date})` : name;
      const { ExportExcelService } = await import('../../services/export/export-excel.service');
      await this.injector
        .get(ExportExcelService)
        .exportExcel({ title, headers: heads, amounts, data: all, data1: left });
    });
}
