import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { DigitsPipe } from '../../services/texts';
import { Field } from '../field/field';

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
  private readonly field = inject(Field, { optional: true });
  readonly count = input(0);
  /**
   * The ids of the elements that name the button: the label and the button itself. With the label alone, a screen
   * reader would not read what is chosen.
   */
  readonly labels = input(this.field && `${this.field.id}-name ${this.field.id}`);
}
