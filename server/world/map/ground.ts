/* What the map shows, projected when the first tile is drawn: every shape in the web map's plane, where the world is a square of side 1. */
import { BLOCKS } from '../streets/blocks';
import {
  DISTRICTS,
  MAIN_STREETS,
  MOTORWAYS,
  PARKS,
  toLatLng,
  rectangle,
  type Road,
  type RoadKind,
  type Uv,
  YARDS,
} from '../streets/plan';

export type Point = readonly [x: number, y: number];
export type AreaKind = 'town' | 'block' | 'park';
export interface MapShape<Kind> {
  kind: Kind;
  points: readonly Point[];
  box: readonly [left: number, top: number, right: number, bottom: number];
}

export function madeOnce<T>(make: () => T): () => T {
  let made: T | undefined;
  return () => (made ??= make());
}

function project(lat: number, lng: number): Point {
  const sin = Math.sin((lat * Math.PI) / 180);
  return [lng / 360 + 0.5, 0.5 - Math.log((1 + sin) / (1 - sin)) / (4 * Math.PI)];
}
export function toPlane(u: number, v: number): Point {
  const { lat, lng } = toLatLng(u, v);
  return project(lat, lng);
}

/** The streets bend with the grid, so long lines get points of their own in between. */
function bend(line: readonly Uv[], step = 0.25): Point[] {
  const points: Point[] = [toPlane(...line[0])];
  for (let i = 1; i < line.length; i++) {
    const a = line[i - 1];
    const b = line[i];
    const pieces = Math.max(1, Math.ceil(Math.hypot(b[0] - a[0], b[1] - a[1]) / step));
    for (let k = 1; k <= pieces; k++)
      points.push(toPlane(a[0] + ((b[0] - a[0]) * k) / pieces, a[1] + ((b[1] - a[1]) * k) / pieces));
  }
  return points;
}

function shapeOf<Kind>(kind: Kind, points: readonly Point[]): MapShape<Kind> {
  const xs = points.map(([x]) => x);
  const ys = points.map(([, y]) => y);
  return { kind, points, box: [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)] };
}
const shape = <Kind>(kind: Kind, line: readonly Uv[], step?: number) => shapeOf(kind, bend(line, step));

const CHUNK = 6;

/** A road in short pieces, so that a tile holds little that it does not show. */
function chunks(kind: RoadKind, line: readonly Uv[], step?: number): MapShape<RoadKind>[] {
  const points = bend(line, step);
  const count = Math.ceil((points.length - 1) / CHUNK);
  return Array.from({ length: count }, (_, i) => shapeOf(kind, points.slice(i * CHUNK, (i + 1) * CHUNK + 1)));
}

const TOWN: Uv[] = [
  ...([
    [-8.6, 6],
    [-7.4, 13.5],
    [-4, 16.8],
    [3, 16.4],
    [9, 15],
    [14.5, 12.6],
    [17.4, 6],
    [17, -3],
  ] as Uv[]),
  ...([
    [16, -9.5],
    [11.6, -15.8],
    [5, -17.6],
    [-3, -17.2],
    [-7.6, -15.6],
    [-9.2, -10],
    [-9, -2],
  ] as Uv[]),
];
const AREAS: readonly (readonly [AreaKind, Uv[]])[] = [
  ['town', TOWN],
  [
    'block',
    [
      [11.2, -11.8],
      [16.4, -11.2],
      [15.2, -16.8],
      [11.4, -16.2],
    ],
  ],
  ...PARKS.map(park => ['park', rectangle(...park)] as const),
  ...YARDS.map(yard => ['block', rectangle(...yard)] as const),
];
const WADI: Uv[] = [
  ...([
    [-11, 18],
    [-9.6, 13],
    [-10.2, 9.5],
    [-9.3, 6.6],
    [-9.9, 3],
    [-9.2, -0.4],
  ] as Uv[]),
  ...([
    [-10, -4],
    [-9.4, -8],
    [-10.1, -12],
    [-8.8, -16],
    [-6.4, -19.4],
    [-5.6, -26],
  ] as Uv[]),
];

export const areaShapes = madeOnce(() => [
  ...AREAS.map(([kind, outline]) => shape(kind, [...outline, outline[0]], 0.4)),
  ...BLOCKS.flatMap(({ patches }) => patches.map(({ kind, outline }) => shape<AreaKind>(kind, outline))),
]);
export const valley = madeOnce(() => shape('valley', WADI));

/** The roads out of town go on through the country: nobody drives there, but the map has no loose ends. */
const COUNTRY_KM = 420;
const country = MOTORWAYS.flatMap(({ line }) =>
  [line, line.toReversed()].flatMap((way): Uv[][] => {
    const [before, end] = way.slice(-2);
    if (Math.hypot(...end) < 22) return [];
    const u = end[0] - before[0];
    const v = end[1] - before[1];
    const far = COUNTRY_KM / Math.hypot(u, v);
    return [[end, [end[0] + u * far, end[1] + v * far]]];
  }),
);

const lines = (roads: readonly Road[]) => roads.flatMap(({ kind, line }) => chunks(kind, line));
/** From the smallest roads to the largest, as they are drawn. */
export const roadShapes = madeOnce((): Record<RoadKind, readonly MapShape<RoadKind>[]> => ({
  local: lines(BLOCKS.flatMap(({ small }) => small)),
  collector: lines(BLOCKS.flatMap(({ collectors }) => collectors)),
  main: lines(MAIN_STREETS),
  motor: [...lines(MOTORWAYS), ...country.flatMap(line => chunks('motor', line, 2))],
}));

export const DISTRICT_POINTS = DISTRICTS.map(([name, lat, lng]) => ({ name, at: project(lat, lng) }));
