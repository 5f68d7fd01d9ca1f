import { computed, inject, type Signal } from '@angular/core';
import type { Choice } from '../../components/field/entry';
import { GridFilterApi } from '../../components/grid-filter/grid-filter-api';
import type { EmployeeLists } from '../../domain/employees';
import { load, type Load } from '../../services/load';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { ShiftsApi } from '../shift-details/shifts-api';
import { EmployeesApi } from './employees-api';
import { workZones } from './work-zones';

/** What a form of employees chooses from, each list asked for by itself. */
export function employeeLists() {
  const [api, people, stock] = [inject(EmployeesApi), inject(GridFilterApi), inject(VehicleListsApi)];
  const shiftsApi = inject(ShiftsApi);

  const managers = load(
    () => 'managers',
    () => people.managers(),
  );
  const associations = load(
    () => 'managers of each employee',
    () => people.associations(),
  );
  const imei = load(
    () => 'free devices',
    () => stock.devices(),
  );
  const shifts = load(
    () => 'shifts',
    () => shiftsApi.list(),
  );
  const type = load(
    () => 'types',
    () => api.types(),
  );
  const zones = workZones();

  const known = computed((): EmployeeLists => ({
    managers: managers().value || undefined,
    managersOf: associations().value || undefined,
    shifts: shifts().value,
    zones: zones().value?.map(({ value }) => value),
  }));
  const names = listed(managers, name => ({ value: name, label: name }));
  /** Who is theirs already belongs to it: without that, a save would take them away. */
  const supervisors = Object.assign(
    computed(() => ({ ...names(), state: names().state === 'ready' ? associations().state : names().state })),
    { again: () => (managers.again(), associations.again()) },
  );
  return {
    known,
    choices: {
      type,
      imei,
      zones,
      supervisors,
      shifts: listed(shifts, ({ shiftId, shiftName }) => ({ value: String(shiftId), label: shiftName })),
    },
  };
}

/** An answer as a list to choose from; an empty text is an empty list. */
function listed<T>(answer: Signal<Load<readonly T[] | ''>> & { again: () => void }, choice: (each: T) => Choice) {
  const choices = computed(() => ({ ...answer(), value: (answer().value || []).map(choice) }));
  return Object.assign(choices, { again: answer.again });
}
