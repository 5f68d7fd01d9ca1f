/*
 * Loads a vehicle's track with one request per calendar day, then joins the replies into a single
 * list of points.
 */
import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of } from 'rxjs';
import { app, serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { isFailure, rowsOf } from '../../domain/reply';
import { readTrackPoint, splitAtMidnight, type TrackedPoint } from '../../domain/track';
import type { TrackReply } from '../../interfaces/track';
import { AjaxService } from '../ajax.service';

/** Where a vehicle has been. */
@Injectable({ providedIn: 'root' })
export class TrackLoader {
  private readonly ajax = inject(AjaxService);

  /** A vehicle's points between two moments, oldest first. Null if any day of them could not be loaded. */
  points(vin: string, from: Date, to: Date): Observable<readonly TrackedPoint[] | null> {
    // From 19:00 to 03:00 the next day makes two parts: 19:00:00 to 23:59:59 and 00:00:00 to
    // 03:00:00.
    const parts = splitAtMidnight(from, to).map(day =>
      this.ajax.ajaxGet<Partial<TrackReply>>(
        address`${serverUrl.web}/device/trackhistory?vehicleNo=${vin}&fromDate=${day.date}&fromtime=${day.from}&totime=${day.to}&entryPoint=${app.entryPoint}`,
      ),
    );
    // For an empty array forkJoin completes without emitting, so a subscriber would get no value.
    if (!parts.length) return of([]);
    // Results keep the order of the requests, not of their arrival, so the days stay in sequence.
    return forkJoin(parts).pipe(
      map(replies =>
        replies.some(isFailure)
          ? null
          : replies.flatMap(reply => rowsOf((reply && reply.routeGeometry) || []) ?? []).map(readTrackPoint),
      ),
    );
  }
}
