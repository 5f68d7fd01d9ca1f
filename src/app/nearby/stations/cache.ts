import type { Position } from '../../domain/place';
import { pointText } from '../../domain/zones';
import type { NearbyPlace, NearbyPlaceCache, NearbyPlaceReply } from '../../interfaces/nearby';

export const isRefused = ({ status }: { status?: string }) =>
  status === 'OVER_QUERY_LIMIT' || status === 'REQUEST_DENIED';

/** The places that were found last, if the vehicle has not moved since; otherwise null. */
export function recall(cache: NearbyPlaceCache | null, kind: string, at: Position): NearbyPlace[] | null {
  const found = cache?.[kind]?.[0];
  return found?.updater && found.prevLatlng === pointText(at) && Array.isArray(found.results) ? found.results : null;
}

/** Stores an answer. If the service has refused, no places are stored, so that the next visit asks again. */
export function remember(
  cache: NearbyPlaceCache | null,
  kind: string,
  at: Position,
  reply: NearbyPlaceReply,
): NearbyPlaceCache {
  const good = !isRefused(reply);
  const found = {
    prevLatlng: pointText(at),
    status: good ? reply.status : null,
    results: good ? reply.results.map(needed) : null,
    updater: good,
  };
  return { ...cache, [kind]: [found] };
}

/** The fields that the app uses. The service sends many more. */
const needed = ({ geometry, name, place_id, vicinity, opening_hours }: NearbyPlace): NearbyPlace => ({
  geometry,
  name,
  place_id,
  vicinity,
  opening_hours,
});
