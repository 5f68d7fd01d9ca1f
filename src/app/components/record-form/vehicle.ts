/*
 * Ties the surrounding field's entry to the plate combo: its value goes in as the chosen vin, and
 * a pick is written straight back, so no choice is kept here.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { FleetStore } from '../../services/fleet-store';
import { Field } from '../field/field';
import { PlateCombo } from '../plate-list/plate-combo';

/** Chooses a vehicle of the fleet. One that has left the fleet is shown by its id. */
@Component({
  selector: 'app-vehicle',
  imports: [PlateCombo],
  template: `<app-plate-combo [vehicles]="vehicles()" [chosen]="chosen()" (pick)="at().set($event)" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleField {
  private readonly fleet = inject(FleetStore);
  protected readonly at = inject(Field).at;
  protected readonly chosen = computed(() => String(this.at().value() ?? ''));
  protected readonly vehicles = computed(() => {
    const vin = this.chosen();
    const list = this.fleet.list();
    // An empty entry adds nothing. The extra row goes into a new array, so the store's own list
    // stays as it is.
    return !vin || this.fleet.vehicle(vin) ? list : [...list, { vin, plateNo: vin }];
  });
}
