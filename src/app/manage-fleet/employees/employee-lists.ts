/*
 * Starts the loads behind the employee form and offers their results in two shapes. `known` holds
 * the plain data that entries and saves are worked out from, and `choices` holds what the fields
 * show, still with its loading state. Both come from the same loads, so repeating one updates
 * both.
 */
import { computed, inject } from '@angular/core';
import type { Choice } from '../../components/field/entry';
import { GridFilterApi } from '../../components/grid-filter/grid-filter-api';
import type { EmployeeLists } from '../../domain/employees';
import { load, mapped } from '../../services/load';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { managerChoices } from '../manager-choices';
import { ShiftsApi } from '../shift-details/shifts-api';
import { EmployeesApi } from './employees-api';
import { workZones } from './work-zones';

/**
 * The lists to choose from in the employee form. Each is loaded by a call of its own. `edits` says whether the form is
 * about an employee who is listed already.
 */
export function employeeLists(edits: () => boolean) {
  // `inject` works only in an injection context, so `employeeLists` has to be called while a
  // component or service is being created.
  const api = inject(EmployeesApi);
  const people = inject(GridFilterApi);
  const stock = inject(VehicleListsApi);
  const shiftsApi = inject(ShiftsApi);

  const managers = load(() => people.managers());
  const associations = load(() => people.associations());
  const imei = load(() => stock.devices());
  const shifts = load(() => shiftsApi.list());
  const type = load(() => api.types());
  const zones = workZones();

  // A list that has no value yet is `undefined`, which readers can tell from a loaded but empty
  // list.
  const known = computed((): EmployeeLists => ({
    managers: managers().value || undefined,
    managersOf: associations().value || undefined,
    shifts: shifts().value,
    zones: zones().value?.map(({ value }) => value),
  }));
  return {
    known,
    choices: {
      type,
      imei,
      zones,
      supervisors: managerChoices(managers, associations, edits),
      shifts: mapped(shifts, (rows = []) =>
        rows.map(({ shiftId, shiftName }): Choice => ({ value: String(shiftId), label: shiftName })),
      ),
    },
  };
}
