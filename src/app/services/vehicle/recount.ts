import { effect, untracked } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';

/**
 * Calls `begun` when a user has started the count to the vehicle's next maintenance again: the distance to it has then
 * grown.
 */
export function onRecount(vehicle: () => LiveVehicleRecord | null | undefined, begun: () => void) {
  let before: { vin?: string; due: number } = { due: 0 };
  effect(() => {
    const { vin, preventiveMaintenance } = vehicle() ?? {};
    const due = Number(preventiveMaintenance ?? -Infinity);
    if (vin === before.vin && due > before.due) untracked(begun);
    before = { vin, due };
  });
}
