/*
 * Shows the rows in the order given, without sorting them, each with a bar measured against one
 * round maximum that they share.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { Plate } from '../plate/plate';
import { scale } from './scale';

/** Vehicles in the order of a value, each with a bar. */
@Component({
  selector: 'app-ranked',
  imports: [Plate, TextPipe, DigitsPipe],
  template: `
    <ol>
      @for (row of rows(); track $index) {
        @let size = row.value / top();
        <li>
          <app-plate [name]="row.name" size="s" />
          <div [class.short]="size < 0.45">
            <i [style.inline-size.%]="size * 100"></i>
            <span
              ><b class="num">{{ row.value | n }}</b> {{ unit() | t: row.value }}</span
            >
          </div>
        </li>
      }
    </ol>
  `,
  styleUrl: './ranked.scss',
  host: { '[style.--color]': 'color()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Ranked {
  readonly rows = input.required<readonly { name: string; value: number }[]>();
  readonly color = input.required<string>();
  readonly unit = input('');

  /**
   * The last step is at least the largest value, so no bar exceeds its full length. With a largest
   * value of 31, the step is 5 and the top 35, so the longest bar takes about 89%. For no rows or
   * only zeros the scale is 0 to 1, which keeps the division by `top` defined.
   */
  protected readonly top = computed(() => scale(Math.max(0, ...this.rows().map(row => row.value)), 5).at(-1)!);
}
