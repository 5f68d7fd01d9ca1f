import { computed, inject, type Signal } from '@angular/core';
import { FleetStore } from '../services/fleet-store';

/** The id of the vehicle with this row's plate. Empty if the vehicle has left the fleet. */
export function listedVehicle(row: Signal<{ plateNo?: string | null } | undefined>): Signal<string> {
  const fleet = inject(FleetStore);
  return computed(() => {
    const plate = row()?.plateNo;
    return (plate && fleet.list().find(({ plateNo }) => plateNo === plate)?.vin) || '';
  });
}
