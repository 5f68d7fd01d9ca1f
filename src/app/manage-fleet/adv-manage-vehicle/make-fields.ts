/*
 * Offers the maker, model and year of a vehicle, and lets the user add makes and models that the
 * lists lack. One load supplies both makes and models; what is added here is kept in two signals
 * and put before the loaded entries. Adding also sets the form's field, so the new entry is chosen
 * at once. A make that is listed already is simply chosen, while such a model is refused.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import type { Choice } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { ChoiceField } from '../../components/record-form/choice';
import { CommonService } from '../../services/common.service';
import { load, mapped } from '../../services/load';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { Addable, type Addition, type Take } from './addable';
import { type VehicleForm, withChoices } from './vehicle-form';

/** The vehicle's maker, model and year. */
@Component({
  selector: 'app-make-fields',
  imports: [Addable, ChoiceField, Field],
  template: `
    <app-field [at]="make()">
      <app-addable label="Add make" [hints]="['New make']" [take]="addMake"><app-choice /></app-addable>
    </app-field>
    <app-field [at]="model()">
      <app-addable label="Add model" [hints]="['New model', 'Asset move']" [take]="addModel"
        ><app-choice
      /></app-addable>
    </app-field>
    <app-field [at]="year()"><app-choice /></app-field>
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MakeFields {
  private readonly api = inject(VehicleListsApi);
  private readonly common = inject(CommonService);
  readonly form = input.required<VehicleForm>();

  private readonly catalogue = load(() => this.api.makesAndModels());
  private readonly years = load(() => this.api.years());
  /** Added in this form. The server learns of them when a vehicle is saved with them. */
  private readonly newMakes = signal<readonly string[]>([]);
  private readonly newModels = signal<readonly string[]>([]);

  /**
   * `makes` and `models` are declared further down. That works because a computed runs when it is
   * first read, not while the fields are set up.
   */
  protected readonly make = computed(() => withChoices(this.form().at('make'), this.makes));
  protected readonly model = computed(() => withChoices(this.form().at('model'), this.models));
  protected readonly year = computed(() => withChoices(this.form().at('year'), this.years));

  private readonly makes = mapped(this.catalogue, listed => [...this.newMakes(), ...(listed?.makes ?? [])]);
  /**
   * The models to choose from. The list has capital letters only. The vehicle's own model keeps its spelling, so that
   * it is found in the list and does not count as changed.
   */
  private readonly models = mapped(this.catalogue, listed => {
    // Read from `before`, not from the current value, so that another choice does not change the
    // list. If it is "Ab1", the listed "AB1" gets the value "Ab1" and keeps the label "AB1".
    const own = this.form().at('model').before() ?? '';
    const models = (listed?.models ?? []).map((model): Choice => ({
      value: model === own.trim().toUpperCase() ? own : model,
      label: model,
    }));
    return [...this.newModels(), ...models];
  });

  protected readonly addMake: Take = ([typed]) => {
    if (!typed) return { fault: 'Enter a name.' };
    // Capital letters don't count: with "Abc" listed, "ABC" chooses "Abc" and adds nothing.
    const listed = this.makes().value.find(make => make.toLowerCase() === typed.toLowerCase());
    if (!listed) this.newMakes.update(makes => [typed, ...makes]);
    this.form()
      .at('make')
      .set(listed ?? typed);
    return 'added';
  };

  protected readonly addModel: Take = ([model, move]) => {
    if (!model || !move) return this.refuse('Please fill the valid details to add!');
    // New models keep the spelling that was typed, so they are put in capitals for the comparison.
    // After "ab1" was added, "AB1" is refused.
    const known = [...(this.catalogue().value?.models ?? []), ...this.newModels().map(name => name.toUpperCase())];
    if (known.includes(model.toUpperCase())) return this.refuse('This model is Already Added!');
    this.newModels.update(models => [model, ...models]);
    // The second text, the asset move, is kept in the form's remarks.
    this.form().at('remarks').set(move);
    this.form().at('model').set(model);
    return 'added';
  };

  /**
   * Shows the reason as a toast. The answer is 'told' and not a fault, as the message is already
   * on its way to the user.
   */
  private refuse(why: string): Addition {
    void this.common.presentToast(why);
    return 'told';
  }
}
