export interface InitialPageRequest {
  /** The login name. */
  emailAddress: string;
  companyId: string;
  initialPage: 'dashboard' | 'gridView';
}

/** From where on a device tells of harsh driving: decimal texts. */
export interface DeviceLimits {
  harshAcceleration: string;
  harshBraking: string;
  harshCornering: string;
}

/** The rules of one vehicle for one type of alert, as the switches need them. */
export interface AlertToggleRow {
  alertType: string;
  /** 1 is on, also as text. */
  status: number | string;
  /** The speed limit of speed rules. */
  alertRange?: number | string;
  /** Minutes until it alerts again. */
  refInterval?: number | string;
}

/** Turns one type of alert on or off, for many vehicles at once. */
export interface AlertToggleRequest {
  validity: '2';
  time: '0:00_23:59';
  companyId: string;
  branchId: string;
  userId: string;
  status: '1' | '0';
  alerttype: string;
  push: '1';
  /** "10#Minutes" */
  interval: string;
  range: string;
  throughSMS: '0';
  throughSMS1: '0';
  throughEmail: '1' | '0';
  throughEmail1: '0';
  days: string;
  email?: string;
  vehicleDatas: { vin: string; plateNo: string }[];
}

export interface TemperatureSensorEntry {
  sensor: `TEMPERATURESENSOR${1 | 2 | 3 | 4}`;
  name: string;
  unit: 'C';
  min: string;
  max: string;
  editEnable: boolean;
  imeiVisible: boolean;
  /** The sensor device's serial. */
  imei: string;
  /** Whether its fields are shown. */
  visible: boolean;
  /** The device's input that it is wired to. */
  io: number;
  /** "latitude,longitude" */
  latLng: string;
  /** 1 measures, 0 is switched off. */
  status?: 1 | 0;
}

export interface TemperatureUpdateRequest {
  companyId: string;
  userId: string;
  tempVal: TemperatureSensorEntry[];
  /** "All" stands for the whole company. */
  vin: string;
}

/** A digital input that devices have. */
export interface SensorInputOption {
  itemvalue: number | string;
  [detail: string]: unknown;
}

/** What a vehicle's input is called. */
export interface SensorNameRow {
  id: { io: number | string };
  ioname: string;
}

export interface SensorNameRequest {
  vin: string;
  min: 0;
  max: 1;
  io: number | string;
  ioname: string;
  lastUpdBy: string;
  unit: '0';
}

export interface FuelTankData {
  fuelStartLevel: string;
  height: string;
  diameter: string;
  fuelType: 'v-tank';
}
