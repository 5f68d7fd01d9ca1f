export interface DeviceCommandRequest {
  imeiNo: string;
  manufacturer: string;
  model: string;
  command: string;
  /** A password of the user's, or the one of configuration commands. */
  pass?: string;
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

/** A command that a device model knows, as dealers choose it. */
export interface CatalogueCommand {
  label?: string;
  /** What is sent. */
  value: string;
}

/** A customer's vehicle, as dealers command it. */
export interface CommandedVehicle {
  imei: string;
  plateNo?: string;
  /** The maker of its device. */
  devicetype?: string;
  model?: string;
}
