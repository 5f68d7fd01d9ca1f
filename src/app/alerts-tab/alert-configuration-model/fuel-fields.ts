import { ChangeDetectionStrategy, Component, computed, effect, inject, input, model, untracked } from '@angular/core';
import type { Entry } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import type { Form } from '../../components/record-form/form';
import { Segment } from '../../components/segment/segment';
import type { VehicleGroupRow } from '../../interfaces/vehicle';
import { CommonService } from '../../services/common.service';
import type { RuleEntries } from './entries';
import { capacityOf, isOneSize } from './fuel';

const NO_TANK = [
  "Sorry, you haven't configured the Tank capacity",
  'Please fill the tank capacity in particular vehicle in vehicle tab',
] as const;

/** The quantities of a fuel threshold, in litres or, if all tanks have the same size, in per cent. */
@Component({
  selector: 'app-fuel-fields',
  imports: [Field, Segment],
  template: `
    <app-field [at]="level()" />
    <app-field [at]="form().at('quantity')" />
    @if (oneSize()) {
      <app-segment [choices]="['Litre', 'Percentage']" [(chosen)]="fuelIn" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FuelFields {
  private readonly common = inject(CommonService);

  readonly form = input.required<Form<RuleEntries>>();
  /**
   * The chosen vehicles in the order of the tree. The tank of the first one is used to convert per cent into litres.
   */
  readonly vehicles = input.required<readonly VehicleGroupRow[]>();
  /** Whether an existing rule is edited. Its vehicles are accepted even if their tank size is not known. */
  readonly listed = input.required<boolean>();
  readonly fuelIn = model.required<RuleEntries['fuelIn']>();

  private readonly capacity = computed(() => capacityOf(this.vehicles()[0]));
  protected readonly oneSize = computed(() => isOneSize(this.vehicles()));
  protected readonly level = computed((): Entry<string> => {
    const entry = this.form().at('level');
    return { ...entry, set: text => entry.set(this.fits(text) ? text : '') };
  });

  constructor() {
    effect(() => {
      const vehicles = this.vehicles();
      const isLitres = this.fuelIn() === 'Litre';
      untracked(() => {
        if (vehicles.length && !this.capacity() && !this.listed()) this.refuse(vehicles);
        else if (!isLitres && !this.oneSize()) this.fuelIn.set('Litre');
      });
    });
  }

  /** Says that the tank size is not known, and unticks these vehicles: a new rule can't have them. */
  private refuse(vehicles: readonly VehicleGroupRow[]) {
    const first = vehicles.findIndex(vehicle => capacityOf(vehicle));
    this.form()
      .at('vins')
      .set(first < 0 ? [] : vehicles.slice(first).map(({ vin }) => vin));
    void this.common.presentAlert(...NO_TANK);
  }

  private fits(text: string): boolean {
    const capacity = this.capacity();
    if (!capacity && this.vehicles().length) void this.common.presentAlert(...NO_TANK);
    else if (!capacity) void this.common.presentToast('Please select the Plate No');
    else if (this.fuelIn() === 'Percentage' || !(Number(text) > capacity)) return true;
    else void this.common.presentToast(`Please type value less than ${capacity}`);
    return false;
  }
}
