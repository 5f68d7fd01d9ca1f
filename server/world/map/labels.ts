/* Where names stand on the map, for each zoom the same on every tile. */
import { DISTRICT_POINTS, toPlane, type Point } from './ground';
import { CAPITALS, lettering } from './lettering';
import { stretches } from '../streets/network';
import type { RoadKind } from '../streets/plan';

export const TILE = 256;

export interface Label {
  text: string;
  size: number;
  /** The middle, in pixels of the whole map at this zoom. */
  x: number;
  y: number;
  /** Radians. */
  turn: number;
  /** Half the width and height of the box around it. */
  reachX: number;
  reachY: number;
  road: boolean;
}

/** From which zoom on the names of roads are shown. */
const FROM: Record<RoadKind, number> = { motor: 13, main: 14, collector: 16, local: 99 };
/** The size of a road's name in pixels. */
function typeSize(kind: RoadKind, zoom: number) {
  if (kind === 'collector') return 11;
  if (zoom < 14) return 10;
  return zoom < 16 ? 11.5 : 13;
}
/** Pixels from one name of a road to its next. */
const AGAIN = 620;
const MARGIN = 6;

const placed = new Map<number, readonly Label[]>();

export function labelsAt(zoom: number): readonly Label[] {
  let found = placed.get(zoom);
  if (!found) {
    found = place(zoom);
    placed.set(zoom, found);
  }
  return found;
}

function place(zoom: number): Label[] {
  const scale = TILE * 2 ** zoom;
  const found: Label[] = [];
  const add = (text: string, size: number, [x, y]: Point, turn: number, road: boolean) => {
    const width = lettering(text).width * size;
    const height = size * CAPITALS;
    const cos = Math.abs(Math.cos(turn));
    const sin = Math.abs(Math.sin(turn));
    const label = {
      text,
      size,
      x: x * scale,
      y: y * scale,
      turn,
      reachX: (width * cos + height * sin) / 2,
      reachY: (width * sin + height * cos) / 2,
      road,
    };
    const free = found.every(
      other =>
        Math.abs(other.x - label.x) > other.reachX + label.reachX + MARGIN ||
        Math.abs(other.y - label.y) > other.reachY + label.reachY + MARGIN,
    );
    if (free) found.push(label);
    return free;
  };
  if (zoom < 11) add('Riyadh', 13, toPlane(2.5, 0), 0, false);
  else for (const { name, at } of DISTRICT_POINTS) add(name, districtSize(zoom), at, 0, false);

  const last = new Map<string, Point[]>();
  for (const { road, line } of stretches) {
    if (zoom < FROM[road.kind] || line.length > 2) continue; // no name stands in a bend
    const size = typeSize(road.kind, zoom);
    const a = toPlane(...line[0]);
    const b = toPlane(...line[1]);
    const pieces = Math.max(1, Math.floor((Math.hypot(b[0] - a[0], b[1] - a[1]) * scale) / AGAIN));
    for (let i = 0; i < pieces; i++) {
      const point = (share: number) => {
        const part = (i + share) / pieces;
        return toPlane(line[0][0] + (line[1][0] - line[0][0]) * part, line[0][1] + (line[1][1] - line[0][1]) * part);
      };
      const from = point(0);
      const middle = point(0.5);
      const to = point(1);
      if (Math.hypot(to[0] - from[0], to[1] - from[1]) * scale < lettering(road.name).width * size + 40) continue;
      const others = last.get(road.name) ?? [];
      if (others.some(other => Math.hypot(other[0] - middle[0], other[1] - middle[1]) * scale < AGAIN * 0.9)) continue;
      const turn = Math.atan2(to[1] - from[1], to[0] - from[0]);
      if (add(road.name, size, middle, upright(turn), true)) last.set(road.name, [...others, middle]);
    }
  }
  return found;
}

function districtSize(zoom: number): number {
  if (zoom < 12) return 10.5;
  return zoom < 14 ? 11.5 : 13;
}

/** The angle of a name, which must never stand upside down. */
function upright(turn: number): number {
  if (turn > Math.PI / 2) return turn - Math.PI;
  return turn <= -Math.PI / 2 ? turn + Math.PI : turn;
}
