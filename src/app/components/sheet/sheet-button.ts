import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DigitsPipe } from '../../services/texts';

/** A button that looks like a field and opens a sheet. Its content shows what is chosen. */
@Component({
  selector: 'button[app-sheet-button]',
  imports: [DigitsPipe],
  template: `
    <span class="clip" dir="auto"><ng-content /></span>
    @if (count(); as count) {
      <b class="num">{{ count | n }}</b>
    }
  `,
  styles: `
    :host {
      gap: 8px;
      text-align: start;
    }
    .clip {
      flex: 1;
      text-align: match-parent;
    }
    b {
      padding: 0 7px;
      border-radius: 10px;
      background: var(--ink-100);
      font: var(--type-word);
      line-height: 20px;
    }
  `,
  host: { type: 'button', class: 'in', '[attr.aria-labelledby]': 'labels()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SheetButton {
  readonly count = input(0);
  /** The ids of what names it, outside of an `app-field`. */
  readonly labels = input<string>();
}
