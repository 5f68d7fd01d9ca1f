import { flag, MOVING, pin } from '../../domain/marker/track-pictures';
import type { Position } from '../../domain/place';
import type { TrackMarker } from '../../services/map/map-adapter';
import type { TimedPoint } from './loaded-track';

/** The kinds of points that can be marked, each with its status. */
export const MARK_KINDS = {
  stop: 'Stop',
  idle: 'Idle',
  outofzone: 'Out_Of_Zone',
  overSpeed: 'Overspeed',
  towed: 'Towed',
  running: 'Running',
  working: 'Working',
} as const;
export type MarkKind = keyof typeof MARK_KINDS;
export type ShownKinds = Readonly<Record<MarkKind, boolean>>;

/** A marked point. The map returns it when the marker is clicked. */
export interface TrackMark {
  point: TimedPoint & { place: Position };
  /** When the vehicle left this point. Undefined for the last one. */
  left?: Date;
  flag?: 'START ' | 'END ';
}

/**
 * The markers of a track: a flag at its start and at its end, and between them a pin at each point whose kind is
 * switched on.
 */
export function marksOf(points: readonly TimedPoint[], shown: ShownKinds): TrackMarker[] {
  const statuses = new Set<string>(
    (Object.keys(MARK_KINDS) as MarkKind[]).filter(kind => shown[kind]).map(kind => MARK_KINDS[kind]),
  );
  const placed = points.flatMap((point, i): TrackMark[] =>
    point.place ? [{ point: point as TrackMark['point'], left: points[i + 1]?.time }] : [],
  );
  const marker = (content: TrackMark, icon: string): TrackMarker => ({ at: content.point.place, content, icon });
  const [first] = placed.splice(0, 1);
  const last = placed.pop();
  if (!first) return [];
  // in the order of drawing: standing points above moving ones, and flags above all
  const pins = placed
    .filter(({ point }) => statuses.has(point.status))
    .map(mark => marker(mark, pin(mark.point.status)));
  const moves = ({ content }: TrackMarker) => MOVING.includes((content as TrackMark).point.status);
  return [
    ...pins.filter(moves),
    ...pins.filter(each => !moves(each)),
    marker({ ...first, flag: 'START ' }, flag(last ? 'start' : 'end')),
    ...(last ? [marker({ ...last, flag: 'END ' }, flag('end'))] : []),
  ];
}
