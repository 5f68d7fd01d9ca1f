import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { StateTime } from '../../domain/state-times';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { Donut } from '../chart/donut';
import { Mark } from '../mark/mark';

/**
 * How long something was in each of its states, as a ring and in figures. The distance stands in the middle of the
 * ring.
 */
@Component({
  selector: 'app-state-times',
  imports: [Donut, Mark, TextPipe, DigitsPipe],
  template: `
    <app-donut [slices]="times()" [shares]="true">
      @if (kilometres(); as kilometres) {
        <b class="num">{{ kilometres | n }}</b>
        {{ 'km' | t }}
      }
    </app-donut>
    <ul>
      @for (time of times(); track time.name) {
        <li [style.--color]="time.color">
          <app-mark [status]="time.name" />
          <span>{{ time.name | t }}</span>
          <b class="num">{{ duration(time.duration) }}</b>
          <small class="num">{{ time.duration === '--' ? '' : (time.share + '%' | n) }}</small>
        </li>
      }
    </ul>
  `,
  styleUrl: './state-times.scss',
  host: { '[class]': 'form()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StateTimes {
  readonly times = input.required<readonly StateTime[]>();
  readonly odometer = input<string | number>();
  /** "tall" puts the ring above the tiles. */
  readonly form = input<'tiles' | 'rows' | 'tall'>('tiles');

  protected readonly duration = inject(Texts).duration;
  /** The distance as a number: "412.0" is shown as 412. */
  protected readonly kilometres = computed(() => {
    const odometer = this.odometer() ?? '';
    return odometer === '' || isNaN(+odometer) ? odometer : String(+odometer);
  });
}
