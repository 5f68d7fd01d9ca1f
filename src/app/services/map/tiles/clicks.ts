import type { Coordinate } from 'ol/coordinate';
import { boundingExtent } from 'ol/extent';
import type Feature from 'ol/Feature';
import type MultiPoint from 'ol/geom/MultiPoint';
import type MapBrowserEvent from 'ol/MapBrowserEvent';
import { unByKey } from 'ol/Observable';
import type { ClusterMarkerData, MapClick } from '../map-adapter';
import { type TileMap, toPosition } from './tile-map';
import { membersOf } from './vehicle-groups';

const GROUP_MS = 3000;
/** The highest zoom when a group is clicked: it separates vehicles parked side by side, and still shows a street. */
const GROUP_ZOOM = 21;

/** Waits until it is clear that a click is no double click, which zooms. */
function onClick(map: TileMap, clicked: (event: MapBrowserEvent) => void) {
  const key = map.on('singleclick', clicked);
  return () => unByKey(key);
}

/** The marker whose picture was clicked. Pictures are large: another marker's place may be nearer to the click. */
function hit(map: TileMap, { pixel }: MapBrowserEvent): Feature | undefined {
  const pictures = [map.vehicles, map.points, map.markers];
  return map.forEachFeatureAtPixel(pixel, feature => feature as Feature, {
    layerFilter: layer => pictures.includes(layer.getSource() as never),
  });
}

/** On a click, calls `tell` with the vehicle there, or zooms in on a group. A click beside them means the nearest. */
export function onVehicles(map: TileMap, tell: (vehicle: ClusterMarkerData) => void) {
  return onClick(map, event => {
    const feature = hit(map, event);
    const members = feature ? membersOf(feature) : map.vehicles?.nearest(event.coordinate);
    if (members?.length === 1) tell(members[0].data);
    else if (members) map.show(boundingExtent(members.map(({ x, y }) => [x, y])), GROUP_MS, GROUP_ZOOM);
  });
}

function nearest(map: TileMap, at: Coordinate): Feature | null {
  const found = [map.markers, map.points].map(source => source.getClosestFeatureToCoordinate(at));
  const distance = (feature: Feature | null) =>
    feature?.getGeometry()!.closestPointXY(...(at as [number, number]), [], Infinity) ?? Infinity;
  return distance(found[0]) <= distance(found[1]) ? found[0] : found[1];
}

/** The middle of a marker's picture is so far above its place. */
const ABOVE_PX = 12;

/** The `content` of a clicked track marker. Many markers share one feature: the nearest to the click counts. */
function contentOf(marker: Feature, [x, y]: Coordinate): unknown {
  const places = (marker.getGeometry() as MultiPoint).getCoordinates();
  const distance = ([east, north]: Coordinate) => (east - x) ** 2 + (north - y) ** 2;
  let found = 0;
  places.forEach((place, i) => {
    if (distance(place) < distance(places[found])) found = i;
  });
  return marker.get('contents')[found];
}

export function listen(map: TileMap, tell: (click: MapClick) => void) {
  return onClick(map, event => {
    const at = event.coordinate;
    const below = [at[0], at[1] - ABOVE_PX * map.getView().getResolution()!];
    const clicked = hit(map, event);
    const marker = clicked ?? nearest(map, at);
    const content = marker?.get('contents') && contentOf(marker, clicked ? below : at);
    tell({ at: toPosition(at), marker: content });
  });
}
