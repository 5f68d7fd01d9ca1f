import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { localClock } from '../../domain/time';
import { onAppRest } from '../../services/platform/app-rest';
import { DigitsPipe, TextPipe } from '../../services/texts';

const OLD_MS = 60_000;

/**
 * Shows when a list was loaded: "5 min" and "On the bus" are only true for a while. Emits `again` when the parent comes
 * back to the app later, so that the list is loaded anew.
 */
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
  readonly again = output();
  protected readonly time = computed(() => localClock(this.at()).slice(0, 5));

  constructor() {
    const wake = () => {
      if (document.visibilityState === 'visible' && Date.now() - +this.at() > OLD_MS) this.again.emit();
    };
    onAppRest(() => undefined, wake);
  }
}
