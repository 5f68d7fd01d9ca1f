import { computed, inject, linkedSignal, type Signal } from '@angular/core';
import { placeOf, samePlace, type Position } from '../../domain/place';
import { FleetStore } from '../../services/fleet-store';
import type { PartialVehicle } from './live-values';

/**
 * A vehicle's last report: the newest one of the fleet, or one that is set here. It stays when the vehicle leaves the
 * fleet.
 */
export function lastReport(picked: Signal<PartialVehicle | null>) {
  const fleet = inject(FleetStore);
  const source = computed(() => ({ picked: picked(), held: fleet.vehicle(picked()?.vin ?? '') }), {
    equal: (a, b) => a.picked === b.picked && a.held === b.held,
  });
  return linkedSignal<{ picked: PartialVehicle | null; held?: PartialVehicle }, PartialVehicle | null>({
    source,
    computation: ({ picked, held }, before) =>
      held ?? (before && before.value?.vin === picked?.vin ? before.value : picked),
  });
}

/** Where the vehicle was last seen. A report without a position does not change it. */
export const lastPlace = (vehicle: Signal<PartialVehicle | null>) =>
  linkedSignal<PartialVehicle | null, Position | null>({
    source: vehicle,
    computation: (now, before) =>
      (now && placeOf(now)) ?? (before && before.source?.vin === now?.vin ? before.value : null),
    equal: samePlace,
  }).asReadonly();
