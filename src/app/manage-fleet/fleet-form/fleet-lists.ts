import { computed, inject, type Signal } from '@angular/core';
import type { Choice } from '../../components/field/entry';
import { textOf } from '../../domain/text';
import { load, type Load } from '../../services/load';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { OperatorApi } from '../operator/operator-api';

/** What the form chooses from, each list asked for by itself. */
export function fleetLists() {
  const [api, people] = [inject(VehicleListsApi), inject(OperatorApi)];
  const makers = load(
    () => 'makers',
    () => api.deviceMakers(),
  );
  const models = load(
    () => 'models',
    () => api.deviceModels(),
  );
  const types = load(
    () => 'types',
    () => api.assetTypes(),
  );
  const managers = load(
    () => 'managers',
    () => api.fleetManagers(),
  );
  const drivers = load(
    () => 'drivers',
    () => people.drivers(),
  );
  return {
    makers,
    models,
    types,
    /** One of them stands for nobody. */
    managers: listed(managers, names => names.filter(name => name !== 'NoFleet')),
    drivers: listed(drivers, rows =>
      rows.map((row): Choice => ({ value: textOf(row.operatorID), label: textOf(row.name) })),
    ),
  };
}
export type FleetLists = ReturnType<typeof fleetLists>;

const listed = <T, C>(list: Signal<Load<T>> & { again: () => void }, read: (value: T) => C) =>
  Object.assign(
    computed(() => ({ ...list(), value: list().value && read(list().value!) })),
    { again: list.again },
  );
