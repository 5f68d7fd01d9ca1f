import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DigitsPipe, TextPipe } from '../../services/texts';

/** The scale beside a chart's columns. It stays in view when the chart scrolls. */
@Component({
  selector: 'app-steps',
  imports: [TextPipe, DigitsPipe],
  template: `
    <span>{{ heading() | t }}</span>
    <ol aria-hidden="true">
      @for (step of steps(); track step) {
        <li class="num" [style.--size]="step / top()">{{ step | n }}</li>
      }
    </ol>
  `,
  styleUrl: './steps.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Steps {
  readonly heading = input.required<string>();
  readonly steps = input.required<readonly number[]>();
  /** The value at the top of the scale. */
  readonly top = input.required<number>();
}
