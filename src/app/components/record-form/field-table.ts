/*
 * Goes through the fields of a form and draws a heading where a field has a title, then the
 * control for its kind. Most controls sit in an `app-field`, which gets the entry from `form().at`
 * and hands it to the control inside; they read and write it themselves. A switch has no such
 * wrapper, so its value goes through `turn`. Kinds without a case get an `app-field` with nothing
 * inside. A field takes the full width unless it is marked `half`.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TextPipe } from '../../services/texts';
import { Field } from '../field/field';
import { ChoiceField } from './choice';
import { DayField } from './day';
import type { Form, Key } from './form';
import { VehicleField } from './vehicle';

/** Draws the fields of a form, or `only` some of them, each with the control for its `kind`. */
@Component({
  selector: 'app-field-table',
  imports: [ChoiceField, DayField, Field, TextPipe, VehicleField],
  template: `
    @for (field of shown(); track field.key) {
      @let entry = form().at(field.key);
      @if (field.title) {
        <h3>{{ field.title | t }}</h3>
      }
      @switch (field.kind) {
        @case ('choice') {
          <app-field [at]="entry" [class.half]="field.half"><app-choice /></app-field>
        }
        @case ('choices') {
          <app-field [at]="entry" [class.half]="field.half"><app-choice /></app-field>
        }
        @case ('date') {
          <app-field [at]="entry" [class.half]="field.half"><app-day /></app-field>
        }
        @case ('vehicle') {
          <app-field [at]="entry" [class.half]="field.half"><app-vehicle /></app-field>
        }
        @case ('switch') {
          <label class="pick" [class.half]="field.half">
            <input
              #box
              type="checkbox"
              role="switch"
              class="switch"
              [disabled]="!!field.locked"
              [checked]="!!entry.value()"
              (change)="turn(field.key, box.checked)"
            />
            {{ field.label | t }}
          </label>
        }
        @default {
          <app-field [at]="entry" [class.half]="field.half" />
        }
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr) minmax(0, 1fr);
      gap: 12px;
      > :not(.half) {
        grid-column: 1 / -1;
      }
    }
    /* Level with the field beside it. */
    .pick.half {
      align-self: end;
      min-block-size: var(--fill);
    }
    h3 {
      margin-block: 8px -4px;
      &:first-child {
        margin-block-start: 0;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldTable<T extends object> {
  readonly form = input.required<Form<T>>();
  /**
   * Without this, all fields are shown; an empty array shows none.
   */
  readonly only = input<readonly Key<T>[]>();
  protected readonly shown = computed(() => {
    const fields = this.form().fields();
    const only = this.only();
    // The order is that of the form, whatever the order of `only`. Keys that the form doesn't have
    // are passed over.
    return only ? fields.filter(({ key }) => only.includes(key)) : fields;
  });

  /**
   * The template calls this only for fields of the kind `switch`. The cast is needed because the
   * types don't tie that kind to a boolean property, so a switch must be declared on a key that
   * takes true and false.
   */
  protected turn(key: keyof T & string, on: boolean) {
    this.form()
      .at(key)
      .set(on as T[typeof key]);
  }
}
