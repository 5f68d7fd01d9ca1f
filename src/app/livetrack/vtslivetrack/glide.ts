import type { Position } from '../../domain/place';

/** How long the marker takes from one reported place to the next. */
export const GLIDE_MS = 7000;

export interface Glide {
  from: Position;
  to: Position;
  duration: number;
}

/**
 * Where a moving marker is after so many milliseconds. At the end it is `to` itself, which tells that the movement is
 * over.
 */
export function placeAfter({ from, to, duration }: Glide, elapsed: number): Position {
  if (elapsed >= duration) return to;
  const share = Math.max(elapsed, 0) / duration;
  return { lat: from.lat + (to.lat - from.lat) * share, lng: from.lng + (to.lng - from.lng) * share };
}

/** Whether both coordinates have changed. If only one has, the marker jumps to the new place. */
export const canGlide = (from: Position, to: Position) => from.lat !== to.lat && from.lng !== to.lng;
