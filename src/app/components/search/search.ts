import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  model,
  viewChild,
} from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { toldCount } from '../../services/told-count';
import { Icon } from '../icon/icon';

/**
 * The search field of a list. It searches with each letter. The cross or Escape clears it. Enter does not submit the
 * form around it.
 */
@Component({
  selector: 'app-search',
  imports: [Icon, TextPipe],
  template: `
    <label class="field-find">
      <app-icon name="magnifying-glass" />
      <input
        #field
        type="search"
        enterkeyhint="search"
        autocomplete="off"
        autocorrect="off"
        [placeholder]="hint() | t"
        [value]="text()"
        [attr.aria-label]="hint() | t"
        [attr.role]="steers() ? 'combobox' : null"
        [attr.aria-expanded]="steers() ? true : null"
        [attr.aria-controls]="steers()"
        [attr.aria-activedescendant]="at()"
        (input)="text.set(field.value)"
        (keydown.enter)="$event.preventDefault()"
        (keydown.escape)="text() && clear($event)"
      />
      @if (text()) {
        <button type="button" tabindex="-1" [attr.aria-label]="'Clear search' | t" (click)="clear($event)">
          <app-icon name="x" />
        </button>
      }
    </label>
    <span class="sr" role="status">{{ told() }}</span>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      min-inline-size: 0;
    }
    button {
      display: grid;
      place-items: center;
      inline-size: var(--control);
      block-size: var(--control);
      margin-inline-end: -11px;
      app-icon {
        font-size: 16px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Search {
  /** What can be searched for; a text key. */
  readonly hint = input.required<string>();
  readonly text = model('');
  /** The id of the list through which the arrow keys move while the field has the focus. */
  readonly steers = input<string>();
  /** The id of the entry that they have reached. */
  readonly at = input<string>();
  /** How many entries are found. Not needed above a tree of tick boxes, which says so itself. */
  readonly found = input<number>();
  /** Whether the dialog around it opens with the cursor here. Not on a phone: its keyboard would cover half the list. */
  readonly begins = input(false, { transform: booleanAttribute });
  protected readonly told = toldCount(this.text, this.found);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  constructor() {
    const { desktop } = inject(AppPlatform);
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => {
      if (this.begins() && desktop)
        host.closest('ion-modal')?.addEventListener('didPresent', this.focus, { once: true });
    });
  }

  focus = () => this.field().nativeElement.focus();

  /**
   * Clears the field. The event must not reach the elements around it: Escape would close the dialog, and a click would
   * press the label.
   */
  protected clear(event: Event) {
    event.stopPropagation();
    event.preventDefault();
    this.text.set('');
    this.focus();
  }
}
