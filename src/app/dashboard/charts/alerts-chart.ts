/*
 * Turns the alert totals it is given into named columns inside a chart card. It loads nothing
 * itself: the period is bound both ways and a wish to load again is passed up, so the parent has
 * to supply a new answer.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, model, output } from '@angular/core';
import { Columns } from '../../components/chart/columns';
import { Texts } from '../../services/texts';
import type { Figures } from '../figures';
import { type ChartPeriod, SUMMARY_PERIODS } from '../periods';
import type { alertTotals } from '../replies';
import { ChartCard } from './chart-card';

/** How many alerts of which type came. */
@Component({
  selector: 'app-alerts-chart',
  imports: [ChartCard, Columns],
  template: `
    <app-chart-card
      [heading]="heading()"
      [periods]="periods"
      [(period)]="period"
      [answer]="answer()"
      [filled]="!!columns().length"
      (again)="again.emit()"
    >
      <app-columns [columns]="columns()" color="#f7b921" />
    </app-chart-card>
  `,
  styleUrl: './columns.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertsChart {
  private readonly texts = inject(Texts);

  readonly heading = input.required<string>();
  readonly answer = input.required<Figures<ReturnType<typeof alertTotals>>>();
  readonly period = model.required<ChartPeriod>();
  readonly again = output();

  protected readonly periods = SUMMARY_PERIODS;
  /**
   * An answer without a value gives an empty list, and the card then shows its message in place of
   * the chart.
   */
  protected readonly columns = computed(() =>
    (this.answer().value ?? []).map(({ type, value }) => {
      // This type has its own text key; the others serve as keys themselves. Upper case comes
      // after the translation, since it would change the key.
      const word = type === 'PreventiveMaintenance' ? 'PM alerts' : type;
      return { value, name: this.texts.t(word).toUpperCase() };
    }),
  );
}
