import Overlay from 'ol/Overlay';
import type { Position } from '../../../domain/place';
import { MARKER_ROOM } from '../map-adapter';
import { motion, type TileMap, toMap } from './tile-map';

const PAN_MS = 250;
const MARGIN_PX = 20;

/** How far a range must move to lie within another. */
const shift = (from: number, to: number, first: number, last: number) =>
  from < first ? first - from : Math.min(0, last - to);

type Box = Record<'left' | 'right' | 'top' | 'bottom', number>;

/** Pans the map until all of a box on the page is clear of the map's edges and of the panels over it. */
function clear(map: TileMap, box: Box) {
  const view = map.getView();
  const [top, right, bottom, left] = view.padding ?? [0, 0, 0, 0];
  const room = map.getTargetElement()!.getBoundingClientRect();
  const x = shift(box.left, box.right, room.left + left + MARGIN_PX, room.right - right - MARGIN_PX);
  const y = shift(box.top, box.bottom, room.top + top + MARGIN_PX, room.bottom - bottom - MARGIN_PX);
  if (!x && !y) return;
  const [east, north] = view.getCenter()!;
  const resolution = view.getResolution()!;
  view.animate({ center: [east - x * resolution, north + y * resolution], duration: motion(PAN_MS) });
}

/** Pans the map until a marker at this place can be seen. */
export function panToMarker(map: TileMap, at: Position) {
  map.renderSync(); // the view may have moved since it was last drawn
  const pixel = map.getPixelFromCoordinate(toMap(at));
  if (!pixel) return;
  const { left, top } = map.getTargetElement()!.getBoundingClientRect();
  const x = left + pixel[0];
  const y = top + pixel[1];
  const room = MARKER_ROOM;
  clear(map, { left: x - room.left, right: x + room.right, top: y - room.top, bottom: y + room.bottom });
}

/** Shows an element above a place of the map; without a place, removes it. */
export function showPopup(map: TileMap, element: HTMLElement, at: Position | null) {
  const overlays = map.getOverlays().getArray();
  const old = overlays.find(overlay => overlay.getElement() === element);
  if (old) map.removeOverlay(old);
  if (!at) return;
  map.addOverlay(new Overlay({ element, position: toMap(at), positioning: 'bottom-center', offset: [0, -12] }));
  clear(map, element.getBoundingClientRect());
}
