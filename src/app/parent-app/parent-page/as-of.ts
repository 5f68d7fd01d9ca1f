import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { localClock } from '../../domain/time';
import { DigitsPipe, TextPipe } from '../../services/texts';

/** When a list came: "5 min" and "On the bus" grow old while a parent waits. */
@Component({
  selector: 'app-as-of',
  imports: [DigitsPipe, TextPipe],
  template: ` {{ 'As of' | t }} <bdi class="num">{{ time() | n }}</bdi> `,
  styles: `
    :host {
      font: var(--type-label);
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AsOf {
  readonly at = input.required<Date>();
  protected readonly time = computed(() => localClock(this.at()).slice(0, 5));
}
