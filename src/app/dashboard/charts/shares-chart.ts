/*
 * Loads how the time is distributed over the statuses for the chosen period and vehicles, and
 * turns the rows into coloured slices with percentages.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { Donut } from '../../components/chart/donut';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { DashboardApi } from '../dashboard-api';
import { figures } from '../figures';
import { type ChartPeriod, LONG_PERIODS } from '../periods';
import { shares } from '../replies';
import { ChartCard } from './chart-card';

/**
 * Given out by position in the reply, not by status, so the order of the rows decides the colour.
 * A sixth row would start again with the first.
 */
const COLORS = ['#1eb15d', '#FF0000', '#1f5baa', '#000000', '#f28918'];
/**
 * The two lines of the title for a period. Periods without an entry here get the one-month title.
 */
const TITLES: Partial<Record<ChartPeriod, readonly [string, string]>> = {
  Yesterday: ['YESTERDAY', 'STATUS'],
  'Last 7 Days': ['LAST', '7 DAYS'],
};

/** Which part of the time the vehicles spent in which status. */
@Component({
  selector: 'app-shares-chart',
  imports: [ChartCard, Donut, DigitsPipe, TextPipe],
  templateUrl: './shares-chart.html',
  styleUrl: './shares-chart.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SharesChart {
  private readonly api = inject(DashboardApi);

  readonly heading = input.required<string>();
  readonly vins = input.required<readonly string[]>();

  protected readonly periods = LONG_PERIODS;
  protected readonly period = signal<ChartPeriod>('Yesterday');
  protected readonly answer = figures(
    () => ({ period: this.period(), vins: this.vins() }),
    asked => this.api.distribution(asked),
    (reply, { period }) => ({ title: TITLES[period] ?? ['LAST', '1 MONTH'], rows: shares(reply) }),
  );
  /**
   * Shares are text with one decimal: values 30 and 10 give 75.0 and 25.0. If all values are 0,
   * the divisor becomes 1 and each share is 0.0 instead of NaN. Each is rounded alone, so three
   * equal rows show 33.3 and add up to 99.9.
   */
  protected readonly slices = computed(() => {
    const rows = this.answer().value?.rows ?? [];
    const sum = rows.reduce((all, { value }) => all + value, 0);
    return rows.map((row, i) => ({
      ...row,
      color: COLORS[i % COLORS.length],
      share: ((row.value / (sum || 1)) * 100).toFixed(1),
    }));
  });
}
