import { ChangeDetectionStrategy, Component, ElementRef, inject, input } from '@angular/core';
import { DigitsPipe } from '../../services/texts';
import { Field } from '../field/field';

/** Looks like a field, and opens a sheet to choose from. Its content tells what is chosen. */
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
  host: { type: 'button', class: 'in' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SheetButton {
  readonly count = input(0);

  constructor() {
    const button: HTMLElement = inject(ElementRef).nativeElement;
    const field = inject(Field, { optional: true });
    // a field's label alone would hide from screen readers what is chosen; elsewhere the host names it
    if (field) button.setAttribute('aria-labelledby', `${field.id}-name ${field.id}`);
  }
}
