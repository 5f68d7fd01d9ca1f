import type { OpenMap } from '../../components/map/map-view';
import { placeOf, type Position } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { LAYER, ZONE_PIN } from '../../services/map/map-adapter';

type Picture = (vehicle: LiveVehicleRecord) => string;

/** Beyond these, pins hide each other and a browser takes minutes to draw them: a crowd is grouped. */
export const MOST_PINS = 500;

/** Marks a place on an emptied map, and pins vehicles around it. */
export function drawPins(
  { service, map }: OpenMap,
  centre: Position | null,
  vehicles: readonly LiveVehicleRecord[],
  picture: Picture,
) {
  service.clearLayers(map, [LAYER.points, LAYER.shapes]);
  if (centre) service.addMarker(map, centre, 'nearBy', ZONE_PIN);
  if (!vehicles.length) return;
  const pins = vehicles.map(vehicle => ({ at: placeOf(vehicle)!, content: vehicle.vin, icon: picture(vehicle) }));
  service.addTrackMarkers(map, pins);
  service.fitBounds(map, LAYER.points);
}
