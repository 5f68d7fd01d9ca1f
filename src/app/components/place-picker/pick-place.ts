import type { Position } from '../../domain/place';
import { circleText, eastOf, pointText } from '../../domain/zones';
import type { Dialogs } from '../../services/dialogs';
import { stored } from '../../services/stored';

interface PickedPlace {
  /** "latitude,longitude" */
  point: string;
  /** The zone around it, as zones are saved. */
  circle: string;
}

export const ZONE_METRES = 500;

/** What the picker hands back; nothing of an earlier place is ever left in it. */
const point = stored('mapLocationPicker');
const circle = stored('latLongPickerGeoFence');

export function keepPlace(at: Position) {
  point.set(pointText(at));
  circle.set(circleText(at, eastOf(at, ZONE_METRES)));
}

/**
 * Has the user tap a place on a map, which begins at `currentLocation` ("latitude,longitude") or where the device is.
 * Answers null when nothing was tapped: the caller then keeps what it had.
 */
export async function pickPlace(dialogs: Dialogs, currentLocation = ''): Promise<PickedPlace | null> {
  [point, circle].forEach(kept => kept.set(''));
  await dialogs.open(() => import('./place-picker'), { currentLocation }, 'sheet sheet--wide');
  const picked = { point: point(), circle: circle() };
  [point, circle].forEach(kept => kept.set(''));
  return picked.point ? picked : null;
}
