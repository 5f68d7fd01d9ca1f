/** An employee in the server's list. Each has a device, which is tracked like a vehicle's. */
export interface EmployeeDisplayRow {
  vin: string;
  EmployeeID?: string;
  /** "English@,@Arabic" from the server. The app's list keeps the English name here. */
  EmployeeName?: string;
  /** Only in the app's list. Empty if the server has no Arabic name. */
  EmployeeNameArabic?: string;
  DeviceIMEINo?: string;
  /** The names of the employee's shifts, joined by ",". */
  ShiftName?: string;
  /** "7,3," */
  ShiftIds?: string;
  /** The numbers of the employee's zones, joined by ",". */
  WorkZone?: string;
  /** "Sunday,Friday," */
  RestDay?: string;
  /** "---" if there is no note. */
  Note?: string;
  'Serial NO'?: string | number;
  /** The employee's job. */
  vehiclemodel_model?: string;
  /** The date of birth. */
  dateOfPurchase?: string;
  workingDaysPerMon?: string | number;
  avgSalaryPerHr?: string | number;
  /** "true" if there is no number. */
  contactNo?: string | number;
  /** JSON text: `{"debuggingMode":true}` */
  assetInformation?: string;
}

export const SHIFT_TYPES = ['Morning', 'Evening', 'Night'] as const;

export interface ShiftRecord {
  shiftId: number | string;
  shiftName: string;
  shiftType: string;
  /** "22:00". A shift may end on the next day. */
  shiftStartTime: string;
  shiftEndTime: string;
}
