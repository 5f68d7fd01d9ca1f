/*
 * Shows two counters side by side, each with a total and one bar per day. Both are built by the
 * same method from their own request, so one can fail and be retried while the other stays. Each
 * reloads when the day turns. A failed reload keeps the figures that are still there, and the
 * retry button appears only without them.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenDayTurns } from '../../services/while-shown';
import { WidgetsApi } from './widgets-api';

/** How often the vehicle's door was opened, and how often its power supply failed, day by day. */
@Component({
  selector: 'app-temperature-grid-view',
  imports: [DigitsPipe, TextPipe],
  template: `
    @for (counter of counters; track counter.label) {
      @let days = counter.days();
      <div class="tile">
        <span class="clip">{{ counter.label | t }}</span>
        @if (days.state === 'failed' && !days.value) {
          <button type="button" class="link" (click)="counter.days.again()">{{ 'Retry' | t }}</button>
        } @else {
          <b class="num">{{ counter.sum() ?? '--' | n }}</b>
        }
        <ol>
          @for (day of counter.rows(); track $index) {
            @let told = day.date + ': ' + day.count | n;
            <li [title]="told" [style.--size]="day.count / counter.most()">
              <span class="sr">{{ told }}</span>
            </li>
          }
        </ol>
      </div>
    }
  `,
  styleUrl: './temperature-grid-view.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TemperatureGridViewComponent {
  private readonly api = inject(WidgetsApi);
  private readonly session = inject(Session);

  /** A vehicle's id. */
  readonly gridView = input<string>();
  private readonly vin = computed(() => this.gridView() ?? this.session.vehicle()?.vin ?? '');

  /**
   * Initializers run from top to bottom, so this field must stay below `api` and `vin`, which it
   * reads at once.
   */
  protected readonly counters = [
    this.counter('DoorOpen', load(this.vin, this.api.doorsOpened)),
    this.counter('PowerFail', load(this.vin, this.api.powerFailed)),
  ];

  private counter(label: string, days: ReturnType<typeof load<string, { date: string; count: number }[]>>) {
    // Stays undefined until there is an answer, so the total shows '--' at first, whereas an
    // answer without rows gives 0.
    const counts = computed(() => days().value?.map(({ count }) => count));
    whenDayTurns(days.again);
    // Counts of 2, 0 and 4 give a sum of 6 and a `most` of 4, so the bars, in reversed order, get
    // the sizes 1, 0 and 0.5. `most` is at least 1, which avoids dividing by zero if nothing
    // happened. `toReversed` copies, so the loaded answer keeps its order.
    return {
      label,
      days,
      /** The newest day comes last, as in the other charts. */
      rows: computed(() => days().value?.toReversed()),
      sum: computed(() => counts()?.reduce((all, count) => all + count, 0)),
      most: computed(() => Math.max(1, ...(counts() ?? []))),
    };
  }
}
