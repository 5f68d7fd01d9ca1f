import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

/** Whether a record is in use, in the server's word: beside "active" stands a full dot, beside any other a ring. */
@Component({
  selector: 'app-state',
  template: `<i [class.is-on]="isOn()"></i>{{ word() }}`,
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
    .is-on {
      background: currentColor;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class State {
  readonly word = input.required<string>();
  protected readonly isOn = computed(() => this.word().toLowerCase() === 'active');
}
