import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TextPipe } from '../../services/texts';

/** Shows the server's word for a state. "active" and "true" have a filled dot beside them, all others a ring. */
@Component({
  selector: 'app-state',
  imports: [TextPipe],
  template: `<i [class.is-on]="isOn()"></i>{{ word() | t }}`,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 7px;
    }
    i {
      inline-size: 8px;
      block-size: 8px;
      border: 2px solid;
      border-radius: 50%;
    }
    /* The border fills the dot, because high-contrast modes remove backgrounds. */
    .is-on {
      border-width: 4px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class State {
  readonly word = input.required<string>();
  protected readonly isOn = computed(() => ['active', 'true'].includes(this.word().toLowerCase()));
}
