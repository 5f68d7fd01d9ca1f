import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TextPipe } from '../../services/texts';

/** Whether something is on, in the server's word: beside "active" or "true" stands a full dot, beside others a ring. */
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
    /* all edge: a high-contrast look takes away backgrounds */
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
