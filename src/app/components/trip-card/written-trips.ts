import type { TripSummaryEdit, TripSummaryRecord } from '../../interfaces/trips';

/** The start and the end of a trip, as the form's fields hold them: "2026-10-20" and "09:30". */
export interface TripTimes {
  fromdate: string;
  fromtime: string;
  todate: string;
  totime: string;
}

// the server expects another form for each moment: the current time has no leading zeros, and at the end of a trip the
// day comes first
const clock = (now: Date) => [now.getHours(), now.getMinutes(), now.getSeconds()].join(':');
const yearFirst = (now: Date) => `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()} ${clock(now)}`;
const dayFirst = (now: Date) => `${now.getDate()}/${now.getMonth() + 1}/${now.getFullYear()} ${clock(now)}`;

/** A trip for the server. Null stands for values that the server calculates. */
const started = (vin: string, tripStarttime: string, tripEndtime: string | null): TripSummaryEdit => ({
  vin,
  tripStarttime,
  tripEndtime,
  idle: null,
  running: null,
  status: 'active',
  odometer: null,
});

export const tripFromNow = (vin: string, now: Date) => started(vin, yearFirst(now), null);

export const tripByHand = (vin: string, { fromdate, fromtime, todate, totime }: TripTimes) =>
  started(vin, `${fromdate} ${fromtime}:00`, `${todate} ${totime}:00`);

export const endedTrip = (trip: TripSummaryRecord, now: Date): TripSummaryEdit => ({
  id: trip.id,
  vin: trip.vin,
  tripStarttime: trip.tripStartTime,
  tripEndtime: dayFirst(now),
  idle: trip.Idle,
  running: trip.running,
  status: trip.status,
  odometer: trip.odometer,
});
