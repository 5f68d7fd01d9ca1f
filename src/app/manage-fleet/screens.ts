/*
 * Lists the screens of the fleet management by name, with the import that fetches the code of a
 * screen when its `load` is called; the modules are imported dynamically, so that this list
 * doesn't pull them in itself.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'manage-fleet', path: 'manage-fleet', params: ':pagecomp', load: () => import('./manage-fleet.page') },
  { name: 'VehicleAdvance', load: () => import('./manage-fleet-table/manage-fleet-table.component') },
  { name: 'fleet-form', load: () => import('./fleet-form/fleet-form.component') },
  { name: 'usersManage', load: () => import('./users/users.component') },
  { name: 'profilePanel', load: () => import('./profile/profile.component') },
  { name: 'driversManage', load: () => import('./operator/operator.component') },
  { name: 'employeesManage', load: () => import('./employees/employees.component') },
  { name: 'shiftsManage', load: () => import('./shift-details/shift-details.component') },
];
