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

/** The hours of the day, and each sensor's temperature at these hours. */
export type TemperatureChartReply = [{ Hours: string[] }, Record<string, number[]>];

/** One vehicle's tracking device. */
export interface DeviceDetails {
  manufacture: string;
  model: string;
  simNo: string;
  [detail: string]: unknown;
}

/** Details by their names. The two expiry dates are texts, "---" if there is none. */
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
  /** The same day as `fromDate`. */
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
  /** Employees have these durations instead of running, stopping and being towed. */
  outofzoneDuration?: string;
  workingDuration?: string;
  /** Kilometres. */
  odometer?: string | number;
  [detail: string]: unknown;
}
