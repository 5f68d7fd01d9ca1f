/*
 * Lets the user choose from a field's list with one of three controls: a combo box for long lists,
 * tick boxes for several choices, or a native select for one. It keeps no value of its own: it
 * reads the entry of the `Field` around it and writes back through `set`, which all three controls
 * reach. `listed` merges the loaded choices with the values that the record holds, and `list`,
 * `chosen` and `options` derive from that, so a slow or failed load never hides a held value.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import type { Load } from '../../services/load';
import { TextPipe, Texts } from '../../services/texts';
import { ComboBox, LONG_LIST } from '../../shared-mod/combo-box/combo-box';
import type { Choice, Choices, FieldOf } from '../field/entry';
import { Field } from '../field/field';
import { Icon } from '../icon/icon';

/** With more choices than this, tick boxes give way to a list that drops down. */
const MOST_BOXES = 12;

/** Chooses one or more entries of a list. What the record holds is there even if the list lacks it or still loads. */
@Component({
  selector: 'app-choice',
  imports: [ComboBox, Icon, TextPipe],
  template: `
    @let field = this.field();
    @if (long()) {
      <app-combo-box
        class="is-plain"
        [label]="field.label"
        [placeholder]="field.hint ?? ''"
        [one]="!many()"
        [options]="options()"
        [chosen]="chosen()"
        (chosenChange)="set($event)"
      />
    } @else if (many()) {
      <div role="group" [attr.aria-labelledby]="name">
        @if (field.all && list().choices.length > 1) {
          <label class="pick">
            <input
              #all
              type="checkbox"
              class="tick"
              [checked]="chosen().length === list().choices.length"
              (change)="choose(all.checked ? list().choices : [])"
            />
            {{ 'Select all' | t }}
          </label>
        }
        @for (choice of list().choices; track choice.value) {
          <label class="pick">
            <input
              #tick
              type="checkbox"
              class="tick"
              [checked]="chosen().includes(choice.value)"
              (change)="turn(choice.value, tick.checked)"
            />
            {{ choice.label }}
          </label>
        }
      </div>
    } @else {
      <select
        #select
        class="in"
        [attr.aria-busy]="list().state === 'loading'"
        (change)="choose(list().choices.slice(select.selectedIndex - 1, select.selectedIndex))"
      >
        <option value="" [selected]="!chosen().length">{{ field.hint | t }}</option>
        @for (choice of list().choices; track choice.value) {
          <option [selected]="chosen().includes(choice.value)">{{ choice.label }}</option>
        }
      </select>
    }
    @if (more(); as label) {
      <button type="button" class="btn btn--icon" [attr.aria-label]="label | t" (click)="add.emit()">
        <app-icon name="plus" />
      </button>
    }
    @if (list().state === 'failed') {
      <p>
        {{ 'The list did not load' | t }}
        @if (field.choices?.again) {
          <button type="button" class="link" (click)="field.choices!.again!()">{{ 'Retry' | t }}</button>
        }
      </p>
    }
  `,
  styles: `
    :host(.has-more) {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      gap: 6px;
    }
    .btn {
      block-size: var(--fill);
    }
    div {
      display: grid;
      grid-template-columns: 1fr 1fr;
      column-gap: 12px;
    }
    p {
      grid-column: 1 / -1;
      display: flex;
      align-items: center;
      gap: 8px;
      color: var(--text-2);
    }
  `,
  host: { '[class.has-more]': '!!more()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceField {
  /** The name of the "+" button, which adds an entry to the list. Without a name there is no such button. */
  readonly more = input<string>();
  readonly add = output();
  /**
   * This component works only inside an `app-field`, which supplies the entry, its definition and
   * the id.
   */
  private readonly around = inject(Field);
  private readonly texts = inject(Texts);
  protected readonly name = `${this.around.id}-name`;
  protected readonly field = computed(() => this.around.at().field());
  protected readonly many = computed(() => this.field().kind === 'choices');
  protected readonly list = computed(() => {
    const { before, value } = this.around.at();
    const field = this.field();
    // The values from `before` count too, so an entry that the list lacks can be chosen again
    // after the user has taken it back.
    const { state, choices } = listed(field, [...textsOf(before()), ...textsOf(value())]);
    // Labels are translated unless the field is `named`; values stay as they are.
    const shown = ({ value, label }: Choice) => ({ value, label: this.texts.t(label) });
    return { state, choices: field.named ? choices : choices.map(shown) };
  });
  /**
   * Returns the values in the list's order and with the list's own type: a held "2" matches a
   * choice with the value 2 and comes back as the number. Comparing as text makes this work.
   */
  protected readonly chosen = computed(() => {
    const values = textsOf(this.around.at().value());
    return this.list()
      .choices.map(({ value }) => value)
      .filter(value => values.includes(String(value)));
  });
  /**
   * The limit depends on the control that would be used otherwise: tick boxes or a select.
   */
  protected readonly long = computed(() => this.list().choices.length > (this.many() ? MOST_BOXES : LONG_LIST));

  /** The entries of the long list. Where the choice may be taken back, it begins with an empty one. */
  protected readonly options = computed(() => {
    const { choices } = this.list();
    // Several choices are taken back one by one, and a required one can't be, so neither needs the
    // empty entry.
    return this.many() || this.field().required ? choices : [{ value: '', label: this.texts.t('None') }, ...choices];
  });

  protected set(values: readonly Choice['value'][]) {
    // A single choice is stored as a bare value, and as an empty text if nothing is left.
    this.around.at().set(this.many() ? values : (values[0] ?? ''));
  }
  /**
   * The select passes a slice here: its option 3 gives `slice(2, 3)`, one choice, because option 0
   * is the hint. Option 0 gives `slice(-1, 0)`, which is empty and clears the field.
   */
  protected choose(choices: readonly Choice[]) {
    this.set(choices.map(({ value }) => value));
  }
  protected turn(changed: Choice['value'], on: boolean) {
    // Every other choice keeps its present state. Filtering the whole list, instead of appending,
    // keeps the stored values in the list's order.
    const isOn = ({ value }: Choice) => (value === changed ? on : this.chosen().includes(value));
    this.choose(this.list().choices.filter(isOn));
  }
}

/**
 * Turns a single value, an array or nothing into a list of texts. Null gives [], and [0, ''] gives
 * ['0']: the number is text before the empty ones are dropped.
 */
const textsOf = (value: unknown) => [value ?? []].flat().map(String).filter(Boolean);

/**
 * The entries to choose from: those of the list, and those that the record holds but the list lacks. A locked field only
 * has what the record holds, under the names of the list.
 */
function listed({ choices: ask, locked }: FieldOf<never>, held: readonly string[]) {
  const answer = ask?.() ?? [];
  // A field may give a plain array or a `Load`. An array has no `state` and counts as ready; a
  // `Load` without a value yet gives an empty list.
  const { state, value: list = [] }: Load<Choices> = 'state' in answer ? answer : { state: 'ready', value: answer };
  // A bare text is its own value and label.
  const all = list.map((choice): Choice => (typeof choice === 'string' ? { value: choice, label: choice } : choice));
  const choices = locked ? all.filter(({ value }) => held.includes(String(value))) : all;
  const known = new Set(choices.map(({ value }) => String(value)));
  // With the choices 1 and 2 and "2", "9", "9" held, this leaves one "9", which goes to the end
  // with its value as its label.
  const others = [...new Set(held)].filter(value => !known.has(value));
  // A locked field is ready whatever its list does, so it shows neither the loading state nor the
  // message about a failed load.
  return {
    state: locked ? 'ready' : state,
    choices: [...choices, ...others.map(value => ({ value, label: value }))],
  };
}
