import type { Position } from '../../domain/place';
import type { OpenMap } from './map-view';

/**
 * Moves a marker to its next place, and draws the way behind it. The map follows if the marker would leave the view.
 */
export function moveOn(
  { service, map }: OpenMap,
  id: string,
  at: Position,
  icon: string,
  way: readonly Position[] = [],
) {
  service.moveMarker(map, id, at.lng, at.lat, icon, '', way);
  if (service.engine === 'google') service.reveal(map, at); // the tile map does this by itself
}
