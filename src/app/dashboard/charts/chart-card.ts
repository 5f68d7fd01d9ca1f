import { ChangeDetectionStrategy, Component, computed, input, model, output } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { TextPipe } from '../../services/texts';
import { inTurn } from '../../shared-mod/in-turn';
import type { Figures } from '../figures';
import type { ChartPeriod } from '../periods';

/** The card around a chart: its title, its period, and a message while there is nothing to draw. */
@Component({
  selector: 'app-chart-card',
  imports: [Blank, Late, TextPipe],
  template: `
    @if (turn()) {
      <div class="card__head">
        <h2>{{ heading() | t }}</h2>
        @if (filled()) {
          <app-late [answer]="answer()" (again)="again.emit()" />
        }
        @if (periods().length) {
          <select
            class="quiet"
            [attr.aria-label]="heading() | t"
            [value]="period()"
            (change)="period.set($any($event.target).value)"
          >
            @for (each of periods(); track each) {
              <option [value]="each" [selected]="each === period()">{{ each | t }}</option>
            }
          </select>
        }
      </div>
      @if (filled()) {
        <div class="chart"><ng-content /></div>
      } @else {
        <app-blank [answer]="answer()" [form]="form()" (again)="again.emit()" />
      }
    }
  `,
  styleUrl: './chart-card.scss',
  host: { class: 'card', '[class.waits]': 'waits()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChartCard {
  /** Cards are drawn one after the other: all at once, they would delay the first screen after a login. */
  protected readonly turn = inTurn();

  readonly heading = input.required<string>();
  readonly answer = input.required<Figures<unknown>>();
  /** Whether there is something to draw. */
  readonly filled = input.required<boolean>();
  readonly form = input<'columns' | 'rows' | 'ring'>('columns');
  readonly periods = input<readonly ChartPeriod[]>([]);
  readonly period = model<ChartPeriod>('Current');
  readonly again = output();

  protected readonly waits = computed(() => this.filled() && this.answer().outdated);
}
