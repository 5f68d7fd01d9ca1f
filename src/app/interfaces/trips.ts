/** A trip that a user marked by hand, as the server returns it. */
export interface TripSummaryRecord {
  id: number | string;
  vin: string;
  /** "2026-10-19 06:23:42" */
  tripStartTime: string;
  /** Empty while the trip runs. */
  tripEndTime: string;
  /** "00:46:10" */
  Idle: string;
  running: string;
  /** Kilometres. */
  odometer: string;
  status: string;
}

/** The same trip as it is written; null where the server works it out. */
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
