import { effect, untracked } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';

/** Calls `begun` when the distance to a vehicle's next maintenance has grown: the count has started again. */
export function onRecount(vehicle: () => LiveVehicleRecord | null | undefined, begun: () => void) {
  let before: { vin?: string; due: number } = { due: 0 };
  effect(() => {
    const { vin, preventiveMaintenance } = vehicle() ?? {};
    const due = Number(preventiveMaintenance ?? -Infinity);
    if (vin === before.vin && due > before.due) untracked(begun);
    before = { vin, due };
  });
}
