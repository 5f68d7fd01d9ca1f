import { inject } from '@angular/core';
import type { Choice } from '../../components/field/entry';
import { textOf } from '../../domain/text';
import { load, mapped } from '../../services/load';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { OperatorApi } from '../operator/operator-api';

/** The lists to choose from in the vehicle form. Each is loaded by a call of its own. */
export function fleetLists() {
  const api = inject(VehicleListsApi);
  const people = inject(OperatorApi);
  const makers = load(() => api.deviceMakers());
  const models = load(() => api.deviceModels());
  const types = load(() => api.assetTypes());
  const managers = load(() => api.fleetManagers());
  const drivers = load(() => people.drivers());
  return {
    makers,
    models,
    types,
    /** "NoFleet" stands for "no manager". */
    managers: mapped(managers, names => names?.filter(name => name !== 'NoFleet')),
    drivers: mapped(drivers, rows =>
      rows?.map((row): Choice => ({ value: textOf(row.operatorID), label: textOf(row.name) })),
    ),
  };
}
export type FleetLists = ReturnType<typeof fleetLists>;
