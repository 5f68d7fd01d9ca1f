import type { OpenMap } from '../../components/map/map-view';
import { placeOf } from '../../domain/place';
import type { Position } from '../../domain/zones';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { LAYER, type TrackMarker, ZONE_PIN } from '../../services/map/map-adapter';

type Picture = (vehicle: LiveVehicleRecord) => string;

/** So many pictures are written before the page may do something else. */
const SLICE = 500;

/** Marks a place on an emptied map, and pins vehicles around it. Whoever draws anew calls the answer first. */
export function drawPins(
  { service, map }: OpenMap,
  centre: Position | null,
  vehicles: readonly LiveVehicleRecord[],
  picture: Picture,
): () => void {
  let current = true;
  service.clearLayers(map, [LAYER.points, LAYER.shapes]);
  if (centre) service.addMarker(map, centre, 'nearBy', ZONE_PIN);
  if (vehicles.length)
    void pinsOf(vehicles, picture).then(pins => {
      if (!current) return;
      service.addTrackMarkers(map, pins);
      service.fitBounds(map, LAYER.points);
    });
  return () => (current = false);
}

async function pinsOf(vehicles: readonly LiveVehicleRecord[], picture: Picture): Promise<TrackMarker[]> {
  const pins: TrackMarker[] = [];
  for (const vehicle of vehicles) {
    if (pins.length % SLICE === SLICE - 1) await new Promise(resolve => setTimeout(resolve));
    pins.push({ at: placeOf(vehicle)!, content: vehicle.vin, icon: picture(vehicle) });
  }
  return pins;
}
