import type { Position } from '../../domain/place';

/** How long a marker takes from one reported place to the next. */
export const GLIDE_MS = 7000;

export interface Glide {
  from: Position;
  to: Position;
  duration: number;
}

/** Where a gliding marker stands after so many milliseconds: at its end exactly where it was sent. */
export function placeAfter({ from, to, duration }: Glide, elapsed: number): Position {
  if (elapsed >= duration) return to;
  const share = Math.max(elapsed, 0) / duration;
  return { lat: from.lat + (to.lat - from.lat) * share, lng: from.lng + (to.lng - from.lng) * share };
}

/** A place of which only one coordinate is new is jumped to. */
export const canGlide = (from: Position, to: Position) => from.lat !== to.lat && from.lng !== to.lng;
