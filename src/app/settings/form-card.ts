/*
 * Frames a form that the parent has built with a heading, a table of its fields and a submit
 * button. The same form object goes to the form element and to the field table, so what is entered
 * and what is submitted share one state. The card itself holds no values and knows nothing about
 * saving.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { FieldTable } from '../components/record-form/field-table';
import type { Form } from '../components/record-form/form';
import { FormSubmit } from '../components/record-form/form-submit';
import { TextPipe } from '../services/texts';

/** A card of the settings with a form and the button that sends it. */
@Component({
  selector: 'app-form-card',
  imports: [FieldTable, FormSubmit, TextPipe],
  template: `
    <h2>{{ heading() | t }}</h2>
    <form [appForm]="form()">
      <app-field-table [form]="form()" />
      <button type="submit" class="btn btn--l btn--ink">{{ action() | t }}</button>
    </form>
  `,
  styles: `
    :host,
    form {
      display: grid;
      gap: 12px;
    }
    :host {
      padding: 12px 16px 16px;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormCard<T extends object> {
  /**
   * A text key, which the template translates, as it does the button's.
   */
  readonly heading = input.required<string>();
  readonly form = input.required<Form<T>>();
  /** What the button says. */
  readonly action = input('Save');
}
