import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { ICONS } from './icons.gen';

@Component({
  selector: 'app-icon',
  template: `<svg viewBox="0 0 256 256" aria-hidden="true"><path [attr.d]="path()" /></svg>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Icon {
  readonly name = input.required<string>();
  protected readonly path = computed(() => ICONS[this.name()] ?? '');
}
