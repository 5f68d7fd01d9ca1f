export interface TemperatureSensor {
  name: string;
  min?: number | string;
  max?: number | string;
}

/** One vehicle's live state. In memory `odometer` is in kilometres; on the wire it is in metres. */
export interface LiveVehicleRecord {
  vin: string;
  /** The English name, "@,@" and the Arabic name. */
  plateNo: string;
  status: string;
  /** Wall-clock time of the fleet: "2026-10-20 10:42:07". */
  timeStamp: string;
  /** Asset type, such as "CAR". */
  icon: string;
  latitude?: number;
  longitude?: number;
  location?: string;
  speed?: number;
  odometer?: number;
  finalOdometer?: number;
  engineRunTime?: number;
  engineHours?: number | string;
  finalEngineValue?: number | string;
  make?: string;
  model?: string;
  imeiNo?: string;
  operatorName?: string;
  /** Group names, separated by commas. */
  group?: string;
  watchmode?: number | string;
  lockstatus?: number | string;
  gps?: number | string;
  gsmSignalStrength?: number | string;
  batteryvoltage?: number | string;
  powerSupplyVoltage?: string;
  engineId?: string;
  digitalInput1?: string;
  digitalInput2?: string;
  digitalInput3?: string;
  digitalInput4?: string;
  isTempSensor?: string | boolean;
  /** Degrees Celsius. */
  temprature1Val?: number | string;
  temprature2Val?: number | string;
  /** The sensors' names and allowed ranges. */
  TEMPERATURESENSOR1?: TemperatureSensor;
  TEMPERATURESENSOR2?: TemperatureSensor;
  /** JSON text of engine and generator values. */
  subject?: string;
  empDetails?: { workZone?: string; [field: string]: unknown };
  vehicleModel?: string;
  mileageInit?: number | string;
  warrantyExpiryDate?: string;
  /** Set while the vehicle's service is suspended. */
  warrantyExpiry?: boolean;
  alarm?: unknown;
  [field: string]: unknown;
}

export type Vehicles = Readonly<Record<string, LiveVehicleRecord>>;
/** Status name to number of vehicles, and `Total`. */
export type StatusCount = Readonly<Record<string, number>>;

export interface FleetSnapshot {
  liveDatas: Vehicles;
  statusCount: StatusCount;
}

export interface FleetSnapshotRequest {
  companyID: string;
  branchID: string;
  emailId: string;
  Check: 'false';
  entryPoint: string;
  dashboardMode: 'mobile';
}

export interface LiveSocketRequest {
  companyID: string;
  branchID: string;
  emailId: string;
  Check: false;
  entryPoint: string;
  mode: 'dashboardData' | 'liveTrackConnect' | 'liveTrackDisConnect';
  dashboardVin: string;
  pollingDuration?: number | string;
  defaultInterval?: number | string;
  delay?: number | string;
  make: string;
  model: string;
  ImeiNo: string;
  timeDelayImplement?: string;
}

export interface LiveSocketAlert {
  vin: string;
  alerttype: string;
  additionalInfo?: string;
  description?: string;
  eventTimeStamp?: string;
}

/** `statusCount` null marks a delta: only the vehicles that changed. */
export interface LiveSocketReply {
  liveDatas: Record<string, LiveVehicleRecord> | null;
  statusCount: Record<string, number> | null;
  alerts: LiveSocketAlert[] | null;
}
