import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import type { Position } from '../../domain/place';
import type { NearbyPlace, NearbyPlaceReply, PlaceDetailsReply } from '../../interfaces/nearby';
import { AjaxService } from '../../services/ajax.service';
import { storedPlaces } from '../../services/stored';
import { NEARBY_KINDS, type NearbyKind } from '../kinds';
import { isRefused, recall, remember } from './cache';

/** The answer of the place service if it was asked too often. */
const REFUSAL = 'OVER_QUERY_LIMIT';

/** Places such as fuel stations around vehicles, from a public place service. */
@Injectable({ providedIn: 'root' })
export class StationsApi {
  private readonly ajax = inject(AjaxService);

  /**
   * Asks the service only if the vehicle has moved since the last good answer. Emits 'refused' if the service refuses,
   * and null if there was no answer.
   */
  around(vin: string, kind: NearbyKind, at: Position): Observable<readonly NearbyPlace[] | 'refused' | null> {
    const cache = storedPlaces(vin);
    const known = recall(cache(), kind, at);
    if (known) return of(known);
    const url = address`${serverUrl.web}/login/nearby/${at.lat}/${at.lng}/${NEARBY_KINDS[kind].searchType}`;
    return this.ajax.ajaxGet<NearbyPlaceReply>(url).pipe(
      map(reply => {
        if (!reply || (!isRefused(reply) && !Array.isArray(reply.results))) return null;
        cache.update(held => remember(held, kind, at, reply));
        return isRefused(reply) ? 'refused' : recall(cache(), kind, at);
      }),
    );
  }

  /** How to reach a place, which may have no telephone. Null if the service did not tell. */
  contact = (placeId: string): Observable<{ phone?: string } | null> =>
    this.ajax.ajaxGet<PlaceDetailsReply>(address`${serverUrl.web}/login/placeid/${placeId}`).pipe(
      map(reply => {
        if (!reply) return null;
        const phone = reply.result?.formatted_phone_number;
        return reply.status === REFUSAL || phone === REFUSAL ? null : { phone };
      }),
    );
}
