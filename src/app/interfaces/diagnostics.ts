import type { LiveVehicleRecord } from './live';

/** Asks for the frames that a device has sent. Both times, such as "2026-10-20 14:05:09", are on the same day. */
export interface RawDataRequest {
  imei: string;
  fromDate: string;
  toDate: string;
}

/** A frame that a device has sent, unchanged. */
export interface RawFrameRow {
  eventTimeStamp: string;
  rawdata: string;
}

/**
 * The checks that phones and desktops offer and, by "make_model", the question that a device of this model understands.
 */
export interface DiagnosisPreference {
  mobile: string[];
  web: string[];
  [deviceType: string]: string | string[];
}

/** The state of a vehicle's device. Values that the device does not report are missing. */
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
  /** 0 if the camera is offline. */
  devStatus: number;
}
