export interface InitialPageRequest {
  /** The login name. */
  emailAddress: string;
  companyId: string;
  initialPage: 'dashboard' | 'gridView';
}

/** The limits from which a device reports harsh driving, as decimal texts. */
export interface DeviceLimits {
  harshAcceleration: string;
  harshBraking: string;
  harshCornering: string;
}

/** The alert rules of one vehicle for one type, as the settings need them. */
export interface AlertToggleRow {
  alertType: string;
  /** 1 if the alert is on; the server may send it as text. */
  status: number | string;
  /** The speed limit, for rules about speed. */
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
  /** Whether the settings show this sensor. */
  visible: boolean;
  /** The input of the device to which the sensor is connected. */
  io: number;
  /** "latitude,longitude" */
  latLng: string;
  /** 1 if the sensor measures, 0 if it is switched off. */
  status?: 1 | 0;
}

export interface TemperatureUpdateRequest {
  companyId: string;
  userId: string;
  tempVal: TemperatureSensorEntry[];
  /** "All" stands for the whole company. */
  vin: string;
}

/** A digital input of a device. */
export interface SensorInputOption {
  itemvalue: number | string;
  [detail: string]: unknown;
}

/** The name that users have given to a vehicle's input. */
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
