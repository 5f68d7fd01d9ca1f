/** An employee as the server lists them: somebody whose device is followed like a vehicle's. */
export interface EmployeeDisplayRow {
  vin: string;
  EmployeeID?: string;
  /** "English@,@Arabic" on the wire; the list puts the English part there. */
  EmployeeName?: string;
  /** Only in the list; empty where the name is known in English alone. */
  EmployeeNameArabic?: string;
  DeviceIMEINo?: string;
  /** The names of their shifts, joined by ",". */
  ShiftName?: string;
  /** "7,3," */
  ShiftIds?: string;
  /** The numbers of their zones, joined by ",". */
  WorkZone?: string;
  /** "Sunday,Friday," */
  RestDay?: string;
  /** "---" for none. */
  Note?: string;
  'Serial NO'?: string | number;
  /** What they work as. */
  vehiclemodel_model?: string;
  /** Their day of birth. */
  dateOfPurchase?: string;
  workingDaysPerMon?: string | number;
  avgSalaryPerHr?: string | number;
  /** "true" for none. */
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
