import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { Ranked } from '../../components/chart/ranked';
import { FleetStore } from '../../services/fleet-store';
import type { Ranking } from '../charts';
import { DashboardApi } from '../dashboard-api';
import { figures } from '../figures';
import { type ChartPeriod, LONG_PERIODS } from '../periods';
import { ranking } from '../replies';
import { ChartCard } from './chart-card';

/** The vehicles with the most of something. */
@Component({
  selector: 'app-ranking-chart',
  imports: [ChartCard, Ranked],
  template: `
    <app-chart-card
      form="rows"
      [heading]="chart().title"
      [periods]="periods"
      [(period)]="period"
      [answer]="answer()"
      [filled]="!!rows().length"
      (again)="answer.again()"
    >
      <app-ranked [rows]="rows()" [color]="chart().color" [unit]="answer().value?.unit ?? ''" />
    </app-chart-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RankingChart {
  private readonly api = inject(DashboardApi);
  private readonly fleet = inject(FleetStore);

  readonly chart = input.required<Ranking>();
  readonly vins = input.required<readonly string[]>();

  protected readonly periods = LONG_PERIODS;
  protected readonly period = signal<ChartPeriod>('Yesterday');
  protected readonly answer = figures(
    () => ({ period: this.period(), vins: this.vins() }),
    asked => this.api.top5(this.chart().mode, asked),
    (reply, { period }) => {
      const { unit, whole } = this.chart();
      const hours = unit === 'days' && period === 'Yesterday';
      return { unit: hours ? 'hours' : unit, rows: ranking(reply, whole || hours) };
    },
  );
  /** The same list as long as the figures don't change: looking up names in a large fleet takes a while. */
  private readonly told = computed(() => this.answer().value?.rows);
  /** The rows with their full names. The server sends the English names only. */
  protected readonly rows = computed(() => {
    const rows = this.told() ?? [];
    this.fleet.state();
    return rows.map(({ name, value }) => ({ value, name: this.fleet.plateOf(name) }));
  });
}
