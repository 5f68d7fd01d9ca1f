import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { VehicleHead } from '../../components/vehicle-head/vehicle-head';
import { VehicleSwitch } from '../../components/vehicle-switch/vehicle-switch';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { dialogCloser } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';

/** A dialog that sends a command to one vehicle: it cuts or releases the engine, or switches the watch mode. */
@Component({
  selector: 'app-action-mode',
  imports: [VehicleHead, VehicleSwitch],
  template: `
    <app-vehicle-head [vehicle]="vehicle()" [closes]="true" (closed)="getBack()" />
    @if (mode() === 'Immobilize') {
      <app-vehicle-switch [vehicle]="vehicle()" hint="Asks for your password" (answered)="getBack()" />
    } @else {
      <app-vehicle-switch [vehicle]="vehicle()" field="watchmode" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 16px;
      padding: 16px 20px 20px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ActionModePage {
  private readonly fleet = inject(FleetStore);

  /** "Immobilize" for the engine. Any other text means the watch mode. */
  readonly mode = input.required<string>();
  /** The vehicle's record. The dialog stays with this vehicle, even if another one is chosen meanwhile. */
  readonly vin = input.required<LiveVehicleRecord>();

  protected readonly vehicle = computed(() => this.fleet.vehicle(this.vin().vin) ?? this.vin());

  protected readonly getBack = dialogCloser();
}
