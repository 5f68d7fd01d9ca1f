import { inject, Injectable } from '@angular/core';
import { defer, EMPTY, finalize, map, type Observable, switchMap, take, timer } from 'rxjs';
import { placeOf, type Position } from '../../domain/place';
import { readTime } from '../../domain/time';
import { placesOf } from '../../domain/track';
import { CommonService } from '../../services/common.service';
import { TrackLoader } from '../../services/vehicle/track-loader';
import type { Known } from './live-values';

const PERIOD_MS = 60_000;
const TURN_MS = 2000;
/** A quick answer needs no spinner. */
const LATE_MS = 300;

/** Shows where a vehicle has just been, until it reports again. */
@Injectable({ providedIn: 'root' })
export class Replay {
  private readonly common = inject(CommonService);
  private readonly tracks = inject(TrackLoader);

  /** The places of the minute before its last report, one every two seconds, and where it is since. */
  places(vehicle: Known): Observable<Position> {
    const until = readTime(vehicle.timeStamp);
    if (!until) return EMPTY;
    return defer(() => {
      const late = setTimeout(() => void this.common.presentLoader(), LATE_MS);
      return this.tracks.points(vehicle.vin, new Date(+until - PERIOD_MS), until).pipe(
        finalize(() => {
          clearTimeout(late);
          if (this.common.isLoading) void this.common.dismissLoader();
        }),
      );
    }).pipe(
      map(points => placesOf(points ?? []).concat(placeOf(vehicle) ?? [])),
      switchMap(places =>
        timer(0, TURN_MS).pipe(
          take(places.length),
          map(i => places[i]),
        ),
      ),
    );
  }
}
