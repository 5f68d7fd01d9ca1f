import type { ProductMode } from './login';

export interface DayOdometer {
  date: string;
  /** Kilometres of that day. */
  odometer: number | string;
}

export interface WeekOdometerReply {
  odometer: DayOdometer[];
  [detail: string]: unknown;
}

export interface DayCountRow {
  date: string;
  count: number;
}

export interface MaintenanceScheduleRecord {
  vin: string;
  maintenanceType: string;
  timeToNextMaintenance: string;
  lastMaintenanceHours: string;
  lastUpdDt: string;
}

/** The hours, and each sensor's value at them. */
export type TemperatureChartReply = [{ Hours: string[] }, Record<string, number[]>];

/** One vehicle's tracking device. */
export interface DeviceDetails {
  manufacture: string;
  model: string;
  simNo: string;
  [detail: string]: unknown;
}

/** Details by their names; the two expiry dates are texts, "---" for none. */
export type VehicleInformation = Record<string, string>;

export interface DeviceExpiryReply {
  message: string;
  /** Hours between two reminders. */
  interval: number | string;
  assets: Record<string, string>[];
}

export interface HiringCompanyRow {
  plateNo: string;
  hiringcompany: string;
  effFrom: string;
  effTo: string;
  lastUpdBy: string;
  lastUpdDt: string;
}

export interface VehicleGroupRow {
  vin: string;
  plateNo: string;
  /** Group names, outer first, joined by ",". */
  Group: string | null;
  fuelTankCapacity?: string;
  color?: string;
  year?: string;
}

export interface ExecutiveSummaryQuery {
  vin: string;
  fromDate: string;
  /** The same day. */
  toDate: string;
  companyId: string;
  userId: string;
  entryPoint: ProductMode;
}

/** One vehicle's day. Durations are texts: "days:hours:minutes:seconds". */
export interface ExecutiveSummaryRow {
  stopDuration?: string;
  runningDuration?: string;
  idleDuration?: string;
  towedDuration?: string;
  /** People have these in place of running, stopping and being towed. */
  outofzoneDuration?: string;
  workingDuration?: string;
  /** Kilometres. */
  odometer?: string | number;
  [detail: string]: unknown;
}
