import { inject, linkedSignal, type Signal } from '@angular/core';
import { FleetStore } from '../services/fleet-store';

type Row = { plateNo?: string | null } | undefined;

/**
 * The id of the vehicle with this row's plate. Empty if the vehicle has left the fleet. A vehicle that gets another plate
 * meanwhile stays the row's vehicle.
 */
export function listedVehicle(row: Signal<Row>): Signal<string> {
  const fleet = inject(FleetStore);
  return linkedSignal<Row, string>({
    source: row,
    computation: (row, last) => {
      const plate = row?.plateNo;
      const found = plate && fleet.list().find(({ plateNo }) => plateNo === plate)?.vin;
      return found || (last && last.source === row && last.value) || '';
    },
  });
}
