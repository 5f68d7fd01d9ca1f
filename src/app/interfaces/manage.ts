/** The tabs of "Manage" in their order. A login's menu list grants them by these keys, if the settings name no others. */
export const MANAGE_TABS = [
  { key: 'VehicleAdvance', label: 'Vehicles' },
  { key: 'employeesManage', label: 'Employees' },
  { key: 'usersManage', label: 'Users' },
  { key: 'driversManage', label: 'Drivers' },
  { key: 'shiftsManage', label: 'Shifts' },
  { key: 'devicesManage', label: 'Devices' },
  { key: 'simsManage', label: 'SIM cards' },
  { key: 'hiringManage', label: 'Hiring company' },
  { key: 'escalationManage', label: 'Escalation' },
  { key: 'maintenanceManage', label: 'Maintenance' },
  { key: 'geofenceManage', label: 'Geofence' },
  { key: 'geoAssociationManage', label: 'Geo-association' },
] as const;

type ManageTab = (typeof MANAGE_TABS)[number];
export type ManageKey = ManageTab['key'];
