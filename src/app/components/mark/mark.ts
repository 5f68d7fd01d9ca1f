/*
 * Shows a status as a drawn symbol, alone or in front of its translated word. Both components get
 * their look from `statusLook`, whose `style` completes a class name that begins with `st-`. The
 * filled and the stroked path are each drawn only if the look has them.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { statusLook } from '../../domain/status';
import { TextPipe } from '../../services/texts';

/** The symbol of a status, in its colour. */
@Component({
  selector: 'app-mark',
  template: `<svg viewBox="0 0 16 16" aria-hidden="true">
    @if (look().fill) {
      <path [attr.d]="look().fill" fill="currentColor" />
    }
    @if (look().line) {
      <path
        [attr.d]="look().line"
        fill="none"
        stroke="currentColor"
        [attr.stroke-width]="look().width"
        stroke-linecap="round"
        stroke-linejoin="round"
      />
    }
  </svg>`,
  host: { '[class]': '"st-" + look().style' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Mark {
  readonly status = input.required<string>();
  protected readonly look = computed(() => statusLook(this.status()));
}

/** A status with its symbol and its word. */
@Component({
  selector: 'app-chip',
  imports: [Mark, TextPipe],
  template: `<span class="chip" [class]="'st-' + look().style" [style.--st]="color()"
    ><app-mark [status]="status()" [style.--st]="color()" />{{ status() | t }}</span
  >`,
  styles: `
    :host {
      display: inline-flex;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Chip {
  readonly status = input.required<string>();
  /** A colour in place of the status's own. */
  readonly color = input<string>();
  /**
   * Needed here besides the look inside `app-mark`, because the chip's own span carries the class
   * too. While `color` is undefined, no inline `--st` is set, and the stylesheets decide.
   */
  protected readonly look = computed(() => statusLook(this.status()));
}
