import type { LiveVehicleRecord } from './live';

/** Asks what a device has sent. Both ends, such as "2026-10-20 14:05:09", lie on one day. */
export interface RawDataRequest {
  imei: string;
  fromDate: string;
  toDate: string;
}

/** What a device has sent at once, as it wrote it. */
export interface RawFrameRow {
  eventTimeStamp: string;
  rawdata: string;
}

/** The checks that are offered on phones and on desktops, and by "make_model" what to ask a device of that type. */
export interface DiagnosisPreference {
  mobile: string[];
  web: string[];
  [deviceType: string]: string | string[];
}

/** How a vehicle's device is doing. What it doesn't tell is left out. */
export type DeviceState = Partial<
  Pick<LiveVehicleRecord, 'gps' | 'gsmSignalStrength' | 'powerSupplyVoltage' | 'batteryvoltage' | 'timeStamp'>
>;

export interface AlarmTestPushRequest {
  companyId: string;
  userId: string;
  description: string;
  vin: string;
}

/** A camera that the Android app knows. */
export interface CameraDeviceEntry {
  devId: string;
  /** 0 is offline. */
  devStatus: number;
}
