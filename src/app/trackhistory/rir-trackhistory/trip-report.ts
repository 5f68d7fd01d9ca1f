import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { DataTable } from '../../components/table/table';
import { Texts } from '../../services/texts';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { askPanel } from './ask-panel';
import { type ReportRow, TrackApi } from './track-api';

/** The server's own report of the chosen time, with a column for each field that it sends. */
@Component({
  selector: 'app-trip-report',
  imports: [DataTable],
  template: `<app-table [answer]="answer()" [columns]="columns()" (again)="answer.again()" />`,
  styles: `
    :host {
      display: grid;
      min-block-size: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TripReport {
  private readonly api = inject(TrackApi);
  private readonly texts = inject(Texts);
  /** There is nothing to show. */
  readonly none = output();

  protected readonly answer = askPanel<ReportRow>((vin, period) => this.api.report(vin, period), this.none, 'No Data');
  protected readonly columns = computed(() => {
    const fields = new Set((this.answer().value ?? []).flatMap(row => Object.keys(row)));
    // a status has a word in each language; what has none stays as it came
    const value = (cell: unknown) => (typeof cell === 'string' ? this.texts.t(cell) : (cell as number | null));
    return [...fields].map((field): GridColumn<ReportRow> => ({ field, head: field, value: row => value(row[field]) }));
  });
}
