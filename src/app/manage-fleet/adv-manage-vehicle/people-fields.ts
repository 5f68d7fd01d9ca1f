/*
 * Offers the device, driver and fleet managers of a vehicle, each from a list that is loaded here.
 * Device and driver only appear if the form has the field `imei`; without it, a choice of managers
 * also leads to the question whether they are added or replace the old ones. `Replacement` asks
 * that and remembers the answer. The dialogs for a new device or driver don't touch the form: once
 * they close, the list is loaded again for the user to choose from.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Choice } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { GridFilterApi } from '../../components/grid-filter/grid-filter-api';
import { ChoiceField } from '../../components/record-form/choice';
import type { VehicleDisplayRow } from '../../interfaces/vehicle-record';
import { Dialogs } from '../../services/dialogs';
import { load, mapped } from '../../services/load';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { managerChoices, managerNote } from '../manager-choices';
import { Replacement } from './replacement';
import { hasField, type VehicleForm, withChoices } from './vehicle-form';

/** The vehicle's device, driver and fleet managers. */
@Component({
  selector: 'app-people-fields',
  imports: [ChoiceField, Field],
  template: `
    @if (one()) {
      <app-field [at]="device()"><app-choice more="Add device" (add)="openDevice()" /></app-field>
      <app-field [at]="driver()"><app-choice more="Add driver" (add)="openOperator()" /></app-field>
    }
    <app-field [at]="managers()"><app-choice /></app-field>
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
      min-inline-size: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PeopleFields {
  private readonly api = inject(VehicleListsApi);
  private readonly people = inject(GridFilterApi);
  private readonly dialogs = inject(Dialogs);
  private readonly replacement = inject(Replacement);

  readonly form = input.required<VehicleForm>();
  /** The vehicle's row in the list. Undefined for a new vehicle. */
  readonly row = input<VehicleDisplayRow>();

  private readonly freeDevices = load(() => this.api.devices());
  private readonly freeDrivers = load(() => this.api.drivers());
  private readonly allManagers = load(() => this.people.managers());
  private readonly associations = load(() => this.people.associations());

  /** The devices without a vehicle. */
  readonly devices = computed(() => this.freeDevices().value ?? []);
  /** What the save needs to know about the fleet managers. */
  readonly known = computed(() => ({
    managers: this.allManagers().value || undefined,
    managersOf: this.associations().value || undefined,
  }));

  /**
   * Decides both which fields are shown and whether `managers` asks its question.
   */
  protected readonly one = computed(() => hasField(this.form(), 'imei'));
  protected readonly device = computed(() => withChoices(this.form().at('imei'), this.freeDevices));
  protected readonly driver = computed(() => withChoices(this.form().at('driver'), this.drivers));
  protected readonly managers = computed(() => {
    const at = withChoices(this.form().at('managers'), this.managerNames, managerNote(this.allManagers().value));
    // The names are set before the question, so they are in the form while the dialog is open. If
    // the user cancels, the field is emptied, not put back to the earlier names. An empty choice
    // asks nothing.
    const choose = async (names: readonly string[] = []) => {
      at.set(names);
      if (names.length && !(await this.replacement.askManagers())) at.set([]);
    };
    // Without `imei`, the entry is the same except for its `set`, which goes through `choose`.
    return this.one() ? at : { ...at, set: (names?: readonly string[]) => void choose(names) };
  });

  /**
   * The row is passed as a function because it has no value yet while the fields are set up. Read
   * here directly, it would count as missing for good.
   */
  private readonly managerNames = managerChoices(this.allManagers, this.associations, () => !!this.row());
  /** The drivers to choose from: those without a vehicle, and the vehicle's own. */
  private readonly drivers = mapped(this.freeDrivers, (drivers = []) => {
    const { OperatorId: id, 'Operator Name': name } = this.row() ?? {};
    // The vehicle's own driver is taken out first, so that he can't be listed twice. With 4 and 7
    // free and 7 as its own, the choices are 4, then 7 with the name from the row.
    const free = drivers.filter(({ operatorID }) => operatorID !== id);
    const choices = free.map((driver): Choice => ({ value: driver.operatorID, label: driver.name }));
    return id && name ? [...choices, { value: id, label: name }] : choices;
  });

  /**
   * The dialog's code is only fetched when it is opened. The list is loaded again after it closes,
   * even if the user cancelled, since the result is not looked at.
   */
  protected async openDevice() {
    const form = () => import('../../components/sim-device-modal/sim-device-modal.component');
    await this.dialogs.open(form, { page: 'Device', mode: 'Add' }, 'sheet');
    this.freeDevices.again();
  }

  /**
   * As with devices, the wait matters: loaded earlier, the list would lack a driver who is still
   * being entered.
   */
  protected async openOperator() {
    await this.dialogs.open(() => import('../operator/operatorform.component'), {}, 'sheet');
    this.freeDrivers.again();
  }
}
