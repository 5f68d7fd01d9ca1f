import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChildren,
  inject,
  Injector,
  input,
  viewChild,
} from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { DataTable } from '../../components/table/table';
import type { ReportRow } from '../../domain/reports/definition';
import { textOf } from '../../domain/text';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { BLOCKED, printTable } from '../../services/export/print';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { GridCell } from '../../shared-mod/data-grid/data-grid';

/** A column with its heading, which is the same in every language. */
export type SummaryColumn = readonly [
  title: string,
  field: string,
  more?: Pick<GridColumn<ReportRow>, 'value' | 'number'>,
];

/**
 * A report's rows as a table that can be sorted, filtered and exported. Its content are templates for cells that need a
 * look of their own.
 */
@Component({
  selector: 'app-summary-grid',
  imports: [DataTable, Icon, TextPipe],
  template: `
    <div>
      <button type="button" class="btn btn--s" (click)="exportData('xlsx')">
        <app-icon name="file-xls" />{{ 'Excel' | t }}
      </button>
      @if (!native) {
        <button type="button" class="btn btn--s" (click)="exportData('print')">
          <app-icon name="printer" />{{ 'Print' | t }}
        </button>
      }
    </div>
    <app-answer-table [answer]="{ state: 'ready', value: rows() }" [columns]="heads()" [cells]="cells()" />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 12px;
      block-size: 100%;
      padding: 12px;
    }
    div {
      display: flex;
      justify-content: flex-end;
      gap: 8px;
    }
    app-answer-table {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SummaryGrid {
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly injector = inject(Injector);
  protected readonly native = inject(AppPlatform).native;

  /** The title of the exported files, and their name. */
  readonly name = input.required<string>();
  readonly rows = input.required<readonly ReportRow[]>();
  readonly columns = input.required<readonly SummaryColumn[]>();

  protected readonly heads = computed(() =>
    this.columns().map(([head, field, more]) => {
      const column = { head, field, asWritten: true, ...more };
      return field === 'plateNo' ? { ...column, value: this.inBoth(more?.value) } : column;
    }),
  );
  /** A plate is found and sorted by the language in which it is shown; exports have it as sent. */
  private inBoth = (value?: (row: ReportRow) => unknown) => (row: ReportRow) =>
    [this.fleet.plateOf(textOf(row['plateNo'])), value?.(row) ?? ''].join('\n').trim();
  protected readonly cells = contentChildren(GridCell);
  private readonly table = viewChild.required<DataTable<ReportRow>>(DataTable);

  /** Exports the rows as they are filtered and sorted in the table. */
  protected async exportData(type: 'print' | 'xlsx') {
    const headers = this.columns().map(([title]) => title);
    const data = this.table()
      .shown()
      .map(row => this.columns().map(([, field, more]) => (more?.value ? more.value(row) : row[field]) ?? ''));
    if (type === 'print') {
      if (!printTable(this.name(), headers, data)) void this.common.presentToast(BLOCKED);
      return;
    }
    const { ExportExcelService } = await import('../../services/export/export-excel.service');
    const amounts = this.columns().map(([, , more]) => !!more?.number);
    await this.injector
      .get(ExportExcelService)
      .exportExcel({ title: this.name(), headers, asWritten: true, amounts, data });
  }
}
