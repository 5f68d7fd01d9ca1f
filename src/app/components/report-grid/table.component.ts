import { isWorkforce } from '../../domain/product-mode';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { app } from '../../../environments/environment';
import type { ReportResult } from '../../domain/reports/answer';
import type { ReportRow } from '../../domain/reports/definition';
import { gridOf } from '../../domain/reports/grids';
import { textOf } from '../../domain/text';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { FullPlate } from '../plate/full-plate';
import { Plate } from '../plate/plate';
import { Segment } from '../segment/segment';
import { DataTable } from '../table/table';
import { columnOf, PLATE_FIELDS } from './columns';
import { Driving, isDriving } from './driving';

/**
 * A report's result as a table. Its key decides on the columns. What has the attribute `tools` stands at the start of the
 * bar above it.
 */
@Component({
  selector: 'app-table',
  imports: [DataTable, Driving, FullPlate, GridCell, Plate, Segment],
  template: `
    @if (splitHeader().length > 1) {
      <app-segment class="tabs" [choices]="splitHeader()" [chosen]="selectedTab()" (chosenChange)="changeTab($event)" />
    }
    <app-answer-table
      select="one"
      [answer]="loading() ? { state: 'loading' } : { state: 'ready', value: rows() }"
      [columns]="columns()"
      [groups]="true"
      [picked]="chosen()"
      (pickedChange)="selectOpenNavigation($event)"
    >
      <ng-content select="[tools]" ngProjectAs="[tools]" />
      @for (field of plates(); track field) {
        <ng-template [gridCell]="field" let-row><app-plate size="s" [name]="row[field] | fullPlate" /></ng-template>
      }
      @for (field of driving(); track field) {
        <ng-template [gridCell]="field" let-row><app-driving [field]="field" [value]="row[field]" /></ng-template>
      }
    </app-answer-table>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 12px;
      min-block-size: 0;
    }
    app-segment {
      flex: none;
    }
    app-answer-table {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableComponent {
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);

  /** The key of the result. */
  readonly reportTitle = input.required<string>();
  readonly result = input.required<ReportResult>();
  /** Whether the result is still loading. */
  readonly loading = input(false);
  readonly picked = output<ReportRow>();

  private readonly table = viewChild.required<DataTable<ReportRow>>(DataTable);
  /** The names of the tabs, if the result has several parts. */
  protected readonly splitHeader = computed(() => Object.keys(this.result().tabs ?? {}));
  protected readonly selectedTab = linkedSignal<readonly string[], string>({
    source: this.splitHeader,
    computation: (tabs, last) => [last?.value ?? '', 'Summary'].find(tab => tabs.includes(tab)) ?? tabs[0] ?? '',
  });
  readonly rows = computed(() => {
    const { rows, tabs } = this.result();
    return rows ?? tabs![this.selectedTab()] ?? [];
  });
  private readonly set = computed(() => gridOf(this.reportTitle(), this.rows(), app));
  protected readonly columns = computed(() =>
    this.set().map(column => {
      const isPlate = this.plates().includes(column[1]);
      const inBoth = (row: ReportRow) => this.fleet.plateOf(textOf(row[column[1]]));
      return isPlate ? { ...columnOf(column), value: inBoth } : columnOf(column);
    }),
  );
  protected readonly plates = computed(() =>
    isWorkforce(app.entryPoint) ? [] : this.set().flatMap(([, field]) => (PLATE_FIELDS.includes(field) ? [field] : [])),
  );

  protected readonly driving = computed(() => this.set().flatMap(([, field]) => (isDriving(field) ? [field] : [])));

  protected readonly chosen = linkedSignal<readonly ReportRow[], readonly ReportRow[]>({
    source: this.rows,
    computation: () => [],
  });

  protected changeTab(head: string) {
    this.selectedTab.set(head);
  }

  /**
   * The user has clicked a row: shows its place. The table lets a row go when it is clicked again, which shows its place
   * once more, and when a filter hides it.
   */
  protected selectOpenNavigation([next]: readonly ReportRow[]) {
    const [last] = this.chosen();
    const row = next ?? (this.table().shown().includes(last) ? last : undefined);
    this.chosen.set(row ? [row] : []);
    if (row) this.picked.emit(row);
  }

  /** Remembers the rows for the exports, as they are filtered and sorted in the table. */
  updateFilteredRows() {
    return (this.common.filter = this.table().shown());
  }
}
