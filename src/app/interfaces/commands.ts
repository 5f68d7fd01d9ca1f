export interface DeviceCommandRequest {
  imeiNo: string;
  manufacturer: string;
  model: string;
  command: string;
  /** The user's password, or the one for commands that configure a device. */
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

/** A command that dealers can choose for a device model. */
export interface CatalogueCommand {
  label?: string;
  /** The text that is sent to the device. */
  value: string;
}

/** A customer's vehicle, to which a dealer can send commands. */
export interface CommandedVehicle {
  imei: string;
  plateNo?: string;
  /** The maker of its device. */
  devicetype?: string;
  model?: string;
}
