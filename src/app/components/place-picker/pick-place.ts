import type { Position } from '../../domain/place';
import { circleText, eastOf, pointText } from '../../domain/zones';
import type { Dialogs } from '../../services/dialogs';
import { stored } from '../../services/stored';

interface PickedPlace {
  /** "latitude,longitude" */
  point: string;
  /** The circle around the place, in the form in which zones are saved. */
  circle: string;
}

export const ZONE_METRES = 500;

/** The two stored values in which the picker leaves its result. They are emptied before it opens. */
const point = stored('mapLocationPicker');
const circle = stored('latLongPickerGeoFence');

export function keepPlace(at: Position) {
  point.set(pointText(at));
  circle.set(circleText(at, eastOf(at, ZONE_METRES)));
}

/**
 * Lets the user tap a place on a map. The map begins at `currentLocation` ("latitude,longitude") or at the place of
 * this device. Resolves to null if nothing was tapped.
 */
export async function pickPlace(dialogs: Dialogs, currentLocation = ''): Promise<PickedPlace | null> {
  [point, circle].forEach(kept => kept.set(''));
  await dialogs.open(() => import('./place-picker'), { currentLocation }, 'sheet sheet--wide');
  const picked = { point: point(), circle: circle() };
  [point, circle].forEach(kept => kept.set(''));
  return picked.point ? picked : null;
}
