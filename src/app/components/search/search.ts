import {
  ChangeDetectionStrategy,
  Component,
  effect,
  ElementRef,
  inject,
  input,
  model,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { Texts, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';

/** So long after the last letter a screen reader says what was found: before that it would talk over the typing. */
const REST_MS = 800;

/**
 * Where a list is searched. What is typed counts at once; its cross, or Escape, takes it back. Enter doesn't send the
 * form that it stands in.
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
  /** What can be found; a text key. */
  readonly hint = input.required<string>();
  readonly text = model('');
  /** The id of a list whose entries the field's keys go through. */
  readonly steers = input<string>();
  /** The id of the entry that they are on. */
  readonly at = input<string>();
  /** How many entries are found. */
  readonly found = input<number>();
  protected readonly told = signal('');
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  constructor() {
    const { counted, n } = inject(Texts);
    effect(ended => {
      this.told.set('');
      if (!this.text()) return;
      const tell = () => {
        const found = this.found();
        if (found !== undefined) this.told.set(`${n(found)} ${counted('results', found)}`);
      };
      const rest = setTimeout(() => untracked(tell), REST_MS);
      ended(() => clearTimeout(rest));
    });
  }

  focus = () => this.field().nativeElement.focus();

  /** What would close the host as well, or press its label, ends here. */
  protected clear(event: Event) {
    event.stopPropagation();
    event.preventDefault();
    this.text.set('');
    this.focus();
  }
}
