import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import type { Outcome } from '../../components/record-form/form';
import { address } from '../../domain/address';
import { type Result, resultOf, rowsOf, textsOf } from '../../domain/reply';
import type { BusStopRecord, RouteTripRecord } from '../../interfaces/school';
import { AjaxService } from '../../services/ajax.service';
import { Session } from '../../services/session';
import { deletionOutcome, withoutEmpty } from '../replies';

type TripId = RouteTripRecord['tripId'];
/** The entries of the trip form, in the order in which the server expects them. */
export type TripEntries = Pick<
  RouteTripRecord,
  'routetype' | 'plateNo' | 'type' | 'tripName' | 'tripStarttime' | 'tripEndtime'
>;
export type StopEntries = Pick<BusStopRecord, 'stopName' | 'arrivalTime'>;

/** The server confirms a trip or a stop with exactly these texts. */
const ADDED = '{"message":"Added Successfully"}';
const UPDATED = '{"message":"Updated Successfully"}';

/** The school's bus trips, and the stops on their way. */
@Injectable({ providedIn: 'root' })
export class BusTripsApi {
  private readonly ajax = inject(AjaxService);
  private readonly company = inject(Session).company;
  private readonly user = inject(Session).user;

  trips = (): Observable<RouteTripRecord[] | null> =>
    this.ajax
      .ajaxGet<RouteTripRecord[]>(
        address`${serverUrl.web}/routetrip/getRoute?companyId=${this.company()}&branchId=${this.company()}`,
      )
      .pipe(map(rowsOf));

  /** Adds a trip, or changes the one with this id. */
  saveTrip(trip: TripEntries, tripId?: TripId) {
    const schoolId = this.company();
    const user = this.user();
    return tripId === undefined
      ? this.save('addroute', { schoolId, branchId: schoolId, emailId: user, ...trip, lastUpdBy: schoolId }, ADDED)
      : this.save('updateroute', { tripId, schoolId, branchId: schoolId, ...trip, lastUpdBy: user }, UPDATED);
  }

  deleteTrip = ({ tripId }: RouteTripRecord): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithString(address`${serverUrl.web}/routetrip/deleteRoute?tripid=${tripId}`)
      .pipe(map(deletionOutcome));

  /** The stops of this trip, and those that belong to no trip. */
  stops(tripId: TripId): Observable<BusStopRecord[] | null> {
    const isOnTheWay = (stop: BusStopRecord) => !stop.tripId || String(stop.tripId) === String(tripId);
    return this.ajax
      .ajaxGet<BusStopRecord[]>(
        address`${serverUrl.web}/routetrip/getBusstop?schoolId=${this.company()}&branchId=${this.company()}`,
      )
      .pipe(map(reply => rowsOf(reply)?.filter(isOnTheWay) ?? null));
  }

  /** Adds a stop. The server looks up its position by the name. */
  addStop({ stopName, arrivalTime }: StopEntries, tripId: TripId | undefined) {
    const company = this.company();
    const lastUpdBy = this.user();
    const stop = { stopName, arrivalTime, orderNo: '1', lastUpdBy, SchoolId: company, branchId: company };
    return this.save('addBusstop', stop, ADDED, { latlng: '', tripId });
  }

  updateStop({ stopName, arrivalTime }: StopEntries, { stopPointId, latlng }: BusStopRecord): Observable<Result> {
    const company = this.company();
    const lastUpdBy = this.user();
    const stop = { stopPointId, stopName, arrivalTime, orderNo: '1', latlng, lastUpdBy };
    return this.save('updateBusstop', { ...stop, schoolId: company, branchId: company }, UPDATED);
  }

  deleteStop = ({ stopPointId }: BusStopRecord): Observable<Outcome> =>
    this.ajax
      .ajaxDeleteWithBody(address`${serverUrl.web}/routetrip/deleteBusstop?stopPointId=${stopPointId}`, {
        companyId: this.company(),
        branchId: this.company(),
      })
      .pipe(map(deletionOutcome));

  routeNames = () =>
    this.names(address`${serverUrl.web}/routetrip/getRoutename?compId=${this.company()}&branchId=${this.company()}`);
  plates = () =>
    this.names(address`${serverUrl.web}/routetrip/getVehiclename?compId=${this.company()}&branchId=${this.company()}`);
  tripTypes = () =>
    this.names(address`${serverUrl.web}/student/getPreferences?key=Triptype1&companyId=${this.company()}`);
  stopNames = () =>
    this.names(address`${serverUrl.web}/routetrip/getstopName?schoolId=${this.company()}&branchId=${this.company()}`);

  /** Sends a record without its empty values. Those in `always` are sent even if they are empty. */
  private save = (path: string, record: object, success: string, always: object = {}): Observable<Result> =>
    this.ajax
      .ajaxPostWithString(`${serverUrl.web}/routetrip/${path}`, { ...withoutEmpty(record), ...always })
      .pipe(map(reply => resultOf(reply, reply === success)));

  private names = (url: string) => this.ajax.ajaxGetPerference<string[]>(url).pipe(map(textsOf));
}
