/*
 * Turns the neighbours of one vehicle into grid rows and describes the columns that show them. The
 * rows keep the order of neighboursOf and gain a status that is never empty, which the status
 * column passes to t as a text key.
 */
import { type Neighbour, neighboursOf } from '../../domain/neighbours';
import { fullName } from '../../domain/text';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { Texts } from '../../services/texts';
import type { GridColumn } from '../../shared-mod/data-grid/columns';

export interface NearbyVehicleRow extends Neighbour {
  status: string;
}

/** All other vehicles, the nearest first. */
export const nearbyRows = (own: LiveVehicleRecord, fleet: readonly LiveVehicleRecord[]): NearbyVehicleRow[] =>
  neighboursOf(own, fleet).map(row => ({ ...row, status: row.vehicle.status || 'Yet_to_transmission' }));

/**
 * The mode changes only the first heading; the value below it is plateNo either way.
 */
export function nearbyColumns(mode: string, { t }: Pick<Texts, 't'>): GridColumn<NearbyVehicleRow>[] {
  return [
    {
      field: 'plateno',
      head: mode === 'VAV' ? 'Employee Name' : 'Plate No',
      // With || an empty name gets the placeholder too, not only a missing one.
      value: ({ vehicle }) => fullName(vehicle.plateNo ?? '') || t('----No Data----'),
    },
    { field: 'status', head: 'Status', value: ({ status }) => t(status) },
    { field: 'distance', head: 'Km', value: ({ distance }) => distance ?? t('----No Data----'), number: true },
  ];
}
