import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  Directive,
  ElementRef,
  inject,
  input,
} from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe, Texts } from '../../services/texts';
import { Icon } from '../icon/icon';
import { type Entry, inputAttributes } from './entry';
import { FigureText } from './figure';

/** Connects an input with the `app-field` around it. */
@Directive({
  selector: 'input[appEntry]',
  host: {
    autocapitalize: 'none',
    autocorrect: 'off',
    spellcheck: 'false',
    '[name]': 'field.at().name',
    '[type]': 'typed().type',
    '[attr.inputmode]': 'typed().keys',
    '[attr.dir]': 'typed().dir',
    '[autocomplete]': "definition().fill ?? 'off'",
    '[placeholder]': 'texts.t(definition().hint ?? typed().hint)',
    '[value]': 'shown()',
    '(input)': 'take()',
    '(blur)': 'figure.leave()',
  },
})
export class EntryInput {
  protected readonly field = inject(Field);
  protected readonly texts = inject(Texts);
  private readonly input = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  protected readonly definition = computed(() => this.field.at().field());
  private readonly phone = inject(AppPlatform).phone;
  protected readonly typed = computed(() => inputAttributes(this.definition().kind, this.phone));
  protected readonly figure = new FigureText(text => this.typed().readLate!(text));
  private written: unknown = '';

  /** The text in the input. While only a part of a time is typed, its value is empty, but the typed part must stay. */
  protected shown() {
    const entered = this.field.at().value() ?? '';
    const value = this.figure.shown(entered, this.typed().write?.(String(entered), this.texts.n) ?? entered);
    if (value || !this.input.validity.badInput) this.written = value;
    return this.written;
  }

  protected take() {
    const { value } = this.input;
    const entry = this.field.at();
    const { read = text => text, readLate } = this.typed();
    const entered = readLate ? this.figure.take(value) : read(value);
    if (!readLate && entered !== value) {
      const cursor = read(value.slice(0, this.input.selectionStart ?? undefined)).length;
      this.input.value = entered;
      this.input.setSelectionRange(cursor, cursor); // else it is at the end, and the next digit would go there
    }
    entry.set(entered);
    // the entry stays empty, so Angular sees no change and would leave the wrong text in the input
    if (entered && entry.value() === '') this.input.value = '';
  }
}

const CONTROLS = 'input, select, textarea, button, [tabindex]';
let fields = 0;

/**
 * A field of a form: its label, its error message, and between them an input for its kind. For another control, put
 * that into the component's content: the first element in it that can get the focus is connected with label and
 * message.
 */
@Component({
  selector: 'app-field',
  imports: [EntryInput, Icon, TextPipe],
  template: `
    @let field = at().field();
    <div class="f">
      <label class="f__name" [for]="id" [id]="id + '-name'">
        {{ field.label | t }}
        @if (optional()) {
          <em>{{ 'optional' | t }}</em>
        }
      </label>
      <fieldset role="none" [disabled]="!!field.locked">
        <ng-content>
          <span class="unit">
            <input appEntry class="in" [attr.aria-labelledby]="field.unit ? id + '-name ' + id + '-unit' : null" />
            @if (field.unit) {
              <i [id]="id + '-unit'">{{ field.unit | t }}</i>
            }
          </span>
        </ng-content>
      </fieldset>
      @if (field.note) {
        <span class="note" [id]="id + '-note'"
          ><bdi>{{ field.note | t }}</bdi></span
        >
      }
      @if (at().fault(); as fault) {
        <small [id]="id + '-fault'"
          ><app-icon name="warning-circle" /><bdi>{{ fault | t }}</bdi></small
        >
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
    }
    fieldset {
      display: contents;
      &:disabled {
        pointer-events: none;
      }
    }
    .note {
      font: var(--type-label);
      color: var(--text-2);
    }
    /* On a desktop, for pages that consist of a single form. */
    @media (pointer: fine) {
      :host(.large) .f__name {
        font: var(--type-body);
      }
    }
  `,
  host: { '[class.optional]': 'optional()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Field {
  readonly at = input.required<Entry>();
  protected readonly optional = computed(() => {
    const { required, locked } = this.at().field();
    return !required && !locked;
  });
  readonly id = `field-${fields++}`;

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    afterRenderEffect({
      write: () => {
        const wrong = !!this.at().fault();
        const control = host.querySelector(CONTROLS);
        if (!control) return;
        // the label of a group is not that of its first box
        if (!control.closest('[role=group]')) {
          control.id = this.id;
          // the label alone would hide from screen readers what is chosen
          if (control.matches('button:not([aria-labelledby])'))
            control.setAttribute('aria-labelledby', `${this.id}-name ${this.id}`);
        }
        control.ariaInvalid = wrong ? 'true' : null;
        const says = [...(this.at().field().note ? ['note'] : []), ...(wrong ? ['fault'] : [])];
        if (says.length) control.setAttribute('aria-describedby', says.map(name => `${this.id}-${name}`).join(' '));
        else control.removeAttribute('aria-describedby');
      },
    });
  }
}
