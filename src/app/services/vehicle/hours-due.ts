import { effect, untracked } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';

/**
 * Calls `changed` when the whole hours until the vehicle's next maintenance are others: the engine has run, or a user
 * has started the count again.
 */
export function onHoursDue(vehicle: () => LiveVehicleRecord | null | undefined, changed: () => void) {
  let before: { vin?: string; hours: number } = { hours: -Infinity };
  effect(() => {
    const { vin, preventiveMaintenance } = vehicle() ?? {};
    const hours = Math.trunc(Number(preventiveMaintenance ?? -Infinity) / 60);
    if (vin === before.vin && hours !== before.hours) untracked(changed);
    before = { vin, hours };
  });
}
