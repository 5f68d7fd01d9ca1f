export interface DeviceCommandRequest {
  imeiNo: string;
  manufacturer: string;
  model: string;
  command: string;
  /** The password that the user typed again. */
  pass: string;
  commandType?: 'slaveId';
}

export interface PreventiveResetRequest {
  vin: string;
  type: 'PreventiveMaintenance';
  /** The hour meter's reading in minutes, as text. */
  currenttime: string;
  /** The first of the record's `preventivedue`. */
  reset: unknown;
}
