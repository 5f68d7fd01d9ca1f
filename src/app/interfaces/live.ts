import type { ProductMode } from './login';

/** A number, or its text. */
type Numeric = number | string;

export interface TemperatureSensor {
  name: string;
  min?: Numeric;
  max?: Numeric;
}

/** What the controller of an engine or a generator measures. */
export interface EngineReadings {
  /** Revolutions per minute. */
  engineSpeed?: Numeric;
  /** Hundredths of a bar. */
  oilPressure?: Numeric;
  coolandTemperature?: Numeric;
  /** Per cent. */
  fuelLeval?: Numeric;
  batteryVoltageData?: Numeric;
  chargeAlternatorVoltage?: Numeric;
  genL1_N_V?: Numeric;
  genL2_N_V?: Numeric;
  genL3_N_V?: Numeric;
  generatorFrequency?: Numeric;
}

/** One vehicle's live state. In memory `odometer` is in kilometres; on the wire it is in metres. */
export interface LiveVehicleRecord extends EngineReadings {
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
  /** The engine's running time in seconds. Some devices only count today's. */
  engineRunTime?: Numeric;
  /** The engine's running time in minutes since it was new. */
  totalRuntime?: Numeric;
  engineHours?: Numeric;
  finalEngineValue?: Numeric;
  /** Minutes of engine time until the next maintenance. */
  preventiveMaintenance?: Numeric;
  /** The reading from which the time to the next maintenance is counted. */
  preventivedue?: unknown[];
  make?: string;
  model?: string;
  imeiNo?: string;
  operatorName?: string;
  /** Group names, separated by commas. */
  group?: string;
  watchmode?: Numeric;
  lockstatus?: Numeric;
  gps?: Numeric;
  gsmSignalStrength?: Numeric;
  batteryvoltage?: Numeric;
  powerSupplyVoltage?: string;
  engineId?: string;
  digitalInput1?: string;
  digitalInput2?: string;
  digitalInput3?: string;
  digitalInput4?: string;
  isTempSensor?: string | boolean;
  /** Degrees Celsius. */
  temprature1Val?: Numeric;
  temprature2Val?: Numeric;
  /** The sensors' names and allowed ranges. */
  TEMPERATURESENSOR1?: TemperatureSensor;
  TEMPERATURESENSOR2?: TemperatureSensor;
  /** JSON text of engine and generator values. */
  subject?: string;
  empDetails?: { workZone?: string };
  vehicleModel?: string;
  mileageInit?: Numeric;
  warrantyExpiryDate?: string;
  /** Set while the vehicle's service is suspended. */
  warrantyExpiry?: boolean;
  alarm?: unknown;
  /** A vehicle's build. */
  vehicleType?: string;
  height?: string;
  /** Hours and minutes since the last report, at the moment when the server sent them. */
  timeDifference?: string;
  /** When the last report was sent, on this device's clock; made when the record is received. */
  reportedAt?: number;
  /** The hour meter in words, made when the record is received. */
  CurrentHourNew?: string;
  /** The name of the screen, if the record shows the vehicle at another moment than now. */
  type?: string;
}

export type VehiclesByVin = Readonly<Record<string, LiveVehicleRecord>>;
/** Status name to number of vehicles, and `Total`. */
export type StatusCount = Readonly<Record<string, number>>;

export interface FleetSnapshot {
  liveDatas: VehiclesByVin;
  statusCount: StatusCount;
}

export interface FleetSnapshotRequest {
  companyID: string;
  branchID: string;
  emailId: string;
  Check: 'false';
  entryPoint: ProductMode;
  dashboardMode: 'mobile';
}

export interface LiveSocketRequest {
  companyID: string;
  branchID: string;
  emailId: string;
  Check: false;
  entryPoint: ProductMode;
  mode: 'dashboardData' | 'liveTrackConnect' | 'liveTrackDisConnect';
  dashboardVin: string;
  pollingDuration?: Numeric;
  defaultInterval?: Numeric;
  delay?: Numeric;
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
