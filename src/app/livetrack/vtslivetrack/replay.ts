import { inject, Injectable, signal } from '@angular/core';
import { defer, EMPTY, finalize, map, type Observable, switchMap, take, timer } from 'rxjs';
import { placeOf, type Position } from '../../domain/place';
import { readTime } from '../../domain/time';
import { placesOf } from '../../domain/track';
import { TrackLoader } from '../../services/vehicle/track-loader';
import type { PartialVehicle } from './live-values';

const PERIOD_MS = 60_000;
const TURN_MS = 2000;

/** Shows where a vehicle has just driven, until it reports again. */
@Injectable()
export class Replay {
  private readonly tracks = inject(TrackLoader);
  private readonly asking = signal(false);
  /** Whether the places are still loading. */
  readonly waits = this.asking.asReadonly();

  /**
   * The places of the last minute before the vehicle's last report, one every two seconds, and then its current place.
   */
  places(vehicle: PartialVehicle): Observable<Position> {
    const until = readTime(vehicle.timeStamp);
    if (!until) return EMPTY;
    return defer(() => {
      this.asking.set(true);
      const points = this.tracks.points(vehicle.vin, new Date(+until - PERIOD_MS), until);
      return points.pipe(finalize(() => this.asking.set(false)));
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
