/*
 * Shows a form for a fuel tank's measures and sends them for the vehicle chosen in the session.
 * The form takes its fields from a fixed list, and its save step goes through the API class, whose
 * yes or no decides which message is shown. The constructor also registers the form with Unsent,
 * so that entries not yet saved can be noticed and reset from outside.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import type { FuelTankData } from '../../interfaces/settings';
import { Session } from '../../services/session';
import { FormCard } from '../form-card';
import { Unsent } from '../unsent';
import { FuelLevelConfigurationApi } from './fuel-level-configuration-api';

/**
 * The keys must be those of FuelTankData, as the form's record is sent on as it is. Only the type
 * is required; the three measures may stay empty.
 */
const FIELDS: readonly FieldOf<FuelTankData>[] = [
  {
    key: 'fuelType',
    label: 'Tank type',
    kind: 'choice',
    required: 'Choose a type.',
    // The only choice is also the value the record begins with, so the required field is filled
    // from the start.
    choices: () => ['v-tank'],
    half: true,
  },
  { key: 'fuelStartLevel', label: 'Start level', kind: 'number', half: true },
  { key: 'height', label: 'Height', kind: 'number', half: true },
  { key: 'diameter', label: 'Diameter', kind: 'number', half: true },
];

/**
 * The measures of the chosen vehicle's fuel tank. The server does not send the stored values, so the fields begin
 * empty.
 */
@Component({
  selector: 'app-fuel-level-configuration',
  imports: [FormCard],
  template: `<app-form-card heading="Fuel tank" [form]="form" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FuelLevelConfigurationComponent {
  private readonly api = inject(FuelLevelConfigurationApi);
  private readonly session = inject(Session);

  protected readonly form = recordForm<FuelTankData>({
    record: () => ({ fuelStartLevel: '', height: '', diameter: '', fuelType: 'v-tank' }),
    fields: () => FIELDS,
    save: async tank => {
      // The vehicle is read when saving, not when the form is built, so the measures go to the one
      // chosen at that moment. There must be one by then.
      const saved = await this.api.save(this.session.vehicle()!.vin, tank);
      return { done: saved, tell: saved ? 'Changes saved' : 'Changes not saved' };
    },
  });

  constructor() {
    const { form } = this;
    // The form's own unsaved is handed over uncalled, so that it is read afresh each time and not
    // just once here.
    const card = { name: 'Fuel tank', unsaved: form.unsaved, reset: () => form.reset() };
    // Both inject calls need the injection context, which the constructor provides. The DestroyRef
    // ties the watch to this component's life.
    inject(Unsent).watch(card, inject(DestroyRef));
  }
}
