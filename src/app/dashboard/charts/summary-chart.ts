/*
 * Draws a card with one column for each range of a value and opens a column's vehicles in the
 * grid. A new period or vehicle choice makes a new question; the reply passes through buckets into
 * columns, which feeds the template. A pick comes back as an index into those same rows.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { Columns } from '../../components/chart/columns';
import { CommonService } from '../../services/common.service';
import type { Summary } from '../charts';
import { DashboardApi } from '../dashboard-api';
import { figures } from '../figures';
import { type ChartPeriod, SUMMARY_PERIODS } from '../periods';
import { buckets } from '../replies';
import { ToGrid } from '../to-grid';
import { ChartCard } from './chart-card';

/** How many vehicles lie in each range of a value; a column opens its vehicles. */
@Component({
  selector: 'app-summary-chart',
  imports: [ChartCard, Columns],
  template: `
    <app-chart-card
      [heading]="chart().title"
      [periods]="periods"
      [(period)]="period"
      [answer]="answer()"
      [filled]="!!columns().length"
      (again)="answer.again()"
    >
      <app-columns
        [columns]="columns()"
        [color]="chart().color ?? ''"
        [solid]="!chart().color"
        [x]="chart().x"
        [y]="chart().y"
        [opens]="true"
        (pick)="open($event)"
      />
    </app-chart-card>
  `,
  styleUrl: './columns.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SummaryChart {
  private readonly api = inject(DashboardApi);
  private readonly common = inject(CommonService);
  private readonly grid = inject(ToGrid);

  readonly chart = input.required<Summary>();
  readonly vins = input.required<readonly string[]>();

  protected readonly periods = SUMMARY_PERIODS;
  protected readonly period = signal<ChartPeriod>('Current');
  /**
   * The rows come out sorted by their leading number, so '0-50' stands before '100-150' in
   * whatever order the reply lists them.
   */
  protected readonly answer = figures(
    () => ({ period: this.period(), vins: this.vins() }),
    asked => this.api.summary(this.chart().mode, asked),
    buckets,
  );
  protected readonly columns = computed(() => this.answer().value ?? []);

  protected open(place: number) {
    const { value, vins } = this.columns()[place];
    const flat = !!this.chart().color;
    // Count and ids come from separate fields of the reply, so a count of 2 may still have no ids.
    // Both are checked here, because ToGrid.vehicles opens the grid even for an empty list.
    if (!value || !vins.length)
      return this.common.presentToast(flat ? "You don't have any vehicles." : 'There is no vehicle data to show');
    return this.grid.vehicles(vins);
  }
}
