/** A trip that a user has marked by hand, as the server lists it. */
export interface TripSummaryRecord {
  id: number | string;
  vin: string;
  /** "2026-10-19 06:23:42" */
  tripStartTime: string;
  /** Empty while the trip is still running. */
  tripEndTime: string;
  /** "00:46:10" */
  Idle: string;
  running: string;
  /** Kilometres. */
  odometer: string;
  status: string;
}

/** A trip as it is sent to the server. Null stands for values that the server calculates. */
export interface TripSummaryEdit {
  id?: number | string;
  vin: string;
  tripStarttime: string;
  tripEndtime: string | null;
  idle: string | null;
  running: string | null;
  status: string;
  odometer: string | null;
}
