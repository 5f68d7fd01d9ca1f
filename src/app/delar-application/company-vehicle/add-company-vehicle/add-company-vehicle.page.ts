/*
 * Creates a vehicle for the given company from a form whose choices of devices and managers are
 * loaded from the server. Saving runs a chain with one step: look can find a vehicle that an
 * earlier try has sent, and create draws a free id, notes the vehicle as sent and sends it.
 * Success leads to the dashboard. Otherwise the user stays on the form and is told why, at the
 * device field if the device has been taken.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import type { FieldOf } from '../../../components/field/entry';
import { type Outcome, recordForm } from '../../../components/record-form/form';
import { RecordForm } from '../../../components/record-form/record-form';
import { ASSET_CATEGORIES } from '../../../domain/asset-categories';
import type { DealerCompanyRecord } from '../../../interfaces/dealer';
import { answerOf } from '../../../services/answer-of';
import { Chain, type StepResult } from '../../../services/chain';
import { load, mapped } from '../../../services/load';
import { SentVehicles } from '../../../services/vehicle/sent-vehicles';
import { VehicleId } from '../../../services/vehicle/vehicle-id';
import { CompanyVehicleApi } from '../company-vehicle-api';
import { companyAsset, type NewVehicle } from '../records';

/** Ids end in a number from 100 to 999. */
const RANGE = 900;
/**
 * This is offered as a choice and also sent: for the user "boss" the request then carries "boss,No
 * Fleet" as its fleetUser.
 */
const NOBODY = 'No Fleet';
/**
 * The text doubles as a mark: save compares the message with it to decide whether it belongs to
 * the device field.
 */
const TAKEN = 'Another vehicle has this device by now.';
const NO_DEVICE = 'The company has no free device: assign it one under Devices.';

/** A new vehicle for a customer, with one of the devices that the customer has. */
@Component({
  selector: 'app-add-company-vehicle',
  imports: [RecordForm],
  template: `<app-record-form heading="Add vehicle" [form]="form" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddCompanyVehiclePage {
  private readonly api = inject(CompanyVehicleApi);
  private readonly ids = inject(VehicleId);
  private readonly router = inject(Router);

  private readonly chain = new Chain();
  private readonly sent = new SentVehicles();

  readonly selectedCompany = input.required<DealerCompanyRecord>();

  private readonly managers = load(this.selectedCompany, company => this.api.fleetManagers(company));
  private readonly devices = load(this.selectedCompany, ({ companyId }) => this.api.unusedDevices(companyId));
  /**
   * True once an empty list has arrived. While the list is loading or after a failure there is no
   * length to compare, so "No Fleet" is not offered by mistake.
   */
  private readonly alone = computed(() => this.managers().value?.length === 0);
  private readonly fleets = mapped(this.managers, names => (this.alone() ? [NOBODY] : names));

  /**
   * Computed, because the note about missing devices and the manager field change when the lists
   * arrive.
   */
  private readonly fields = computed((): readonly FieldOf<NewVehicle>[] => [
    { key: 'plateNo', label: 'Plate No', kind: 'code', required: 'Enter a plate.' },
    {
      key: 'imeiNo',
      label: 'IMEI no',
      kind: 'choice',
      required: 'Choose a device.',
      choices: this.devices,
      named: true,
      note: this.devices().value?.length === 0 ? NO_DEVICE : undefined,
    },
    { key: 'assert', label: 'Asset type', kind: 'choice', required: 'Choose a type.', choices: () => ASSET_CATEGORIES },
    {
      key: 'fleetManager',
      label: 'Fleet Manager',
      kind: 'choice',
      required: 'Choose a manager.',
      choices: this.fleets,
      named: !this.alone(),
    },
  ]);
  protected readonly form = recordForm<NewVehicle>({
    // If there are no managers, the single choice is already filled in, so the required field does
    // not hold up the user.
    record: () => ({ plateNo: '', imeiNo: '', assert: '', fleetManager: this.alone() ? NOBODY : '' }),
    fields: this.fields,
    missing: first => (first === 'imeiNo' ? { tell: 'Assign Imei Properlly' } : {}),
    save: vehicle => this.save(vehicle),
  });

  private async save(vehicle: NewVehicle): Promise<Outcome<NewVehicle>> {
    const ending = await this.chain.run(vehicle.imeiNo, [
      { name: 'vehicle', look: () => this.look(vehicle), call: () => this.create(vehicle) },
    ]);
    if (!ending.done) {
      // An ending without a message of its own, such as a plain refusal, gets the general one.
      const { tell = 'Something went wrong' } = ending;
      return { tell, at: tell === TAKEN ? 'imeiNo' : undefined };
    }
    await this.router.navigateByUrl('/tabs-login/dashboard');
    return { done: true, tell: 'This Vehicle Presisted Successfully!' };
  }

  /** Looks for the vehicle: a call may have created it although its answer was lost. */
  private look = (vehicle: NewVehicle) =>
    this.sent.lookIn(this.api.vehicles(this.selectedCompany().companyId), vehicle);

  private async create(vehicle: NewVehicle): Promise<StepResult> {
    const company = this.selectedCompany();
    // The draw tries ids against validateVin. If it yields none, nothing is sent.
    const vin = await this.ids.draw(this.api.validateVin, { company: company.companyId, range: RANGE });
    if (!vin) return { refused: 'please contact support team' };
    // This must come before the request: if the answer is lost, look can recognise the vehicle in
    // the company's list only by what was noted here.
    this.sent.add(vin, vehicle.imeiNo, vehicle);
    const result = await answerOf(this.api.add(companyAsset(company, vehicle, vin)), 'away');
    // Success and a lost answer go back to the chain as they are; what follows is about finding
    // the reason for a refusal.
    if (result !== 'refused') return result;
    // The refusal may mean that the offered devices are out of date, so they are loaded again.
    this.devices.again();
    const other = await answerOf(this.api.lookForDevice(company.companyId, vehicle.imeiNo), 'away');
    // If this second request fails too, the reason stays unknown and the plain refusal is
    // returned.
    return other === 'there' ? { refused: TAKEN } : result;
  }
}
