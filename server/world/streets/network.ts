/* The streets as a network of crossings with stretches of road between them. */
import { BLOCKS } from './blocks';
import { distance, MAIN_STREETS, MOTORWAYS, type Road, type Uv } from './plan';

/** A stretch of road between two crossings. */
interface Stretch {
  road: Road;
  from: number;
  to: number;
  line: readonly Uv[];
  metres: number;
}
/** A place on a road: so many metres from the start of a stretch. */
export interface RoadSpot {
  stretch: number;
  at: number;
}

const TOWN_ROADS = [...MOTORWAYS, ...MAIN_STREETS, ...BLOCKS.flatMap(block => block.collectors)];

export const crossings: Uv[] = [];
export const stretches: Stretch[] = [];
/** The stretches that begin or end at a crossing. */
export const exits: number[][] = [];

build();

function build(): void {
  const numbers = new Map<string, number>();
  const crossing = (at: Uv) => {
    const key = `${at[0].toFixed(3)} ${at[1].toFixed(3)}`;
    let number = numbers.get(key);
    if (number === undefined) {
      number = crossings.length;
      numbers.set(key, number);
      crossings.push(at);
      exits.push([]);
    }
    return number;
  };
  for (const road of TOWN_ROADS) {
    let line: Uv[] = [road.line[0]];
    let from = crossing(road.line[0]);
    const end = (at: Uv) => {
      const to = crossing(at);
      if (to === from) return;
      const stretch = stretches.push({ road, from, to, line: [...line, at], metres: length([...line, at]) }) - 1;
      exits[from].push(stretch);
      exits[to].push(stretch);
      line = [at];
      from = to;
    };
    for (let i = 1; i < road.line.length; i++) {
      const a = road.line[i - 1];
      const b = road.line[i];
      for (const share of meetings(road, a, b)) end([a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share]);
      if (i < road.line.length - 1) line.push(b);
      else end(b);
    }
  }
}

/** The crossings with other roads on the line from a to b, as parts of its length. */
function meetings(road: Road, a: Uv, b: Uv): number[] {
  const found: number[] = [];
  for (const other of TOWN_ROADS) {
    if (other === road) continue;
    for (let i = 1; i < other.line.length; i++) {
      const c = other.line[i - 1];
      const d = other.line[i];
      const abU = b[0] - a[0];
      const abV = b[1] - a[1];
      const cdU = d[0] - c[0];
      const cdV = d[1] - c[1];
      const turn = abU * cdV - abV * cdU;
      if (Math.abs(turn) < 1e-9) continue;
      const here = ((c[0] - a[0]) * cdV - (c[1] - a[1]) * cdU) / turn;
      const there = ((c[0] - a[0]) * abV - (c[1] - a[1]) * abU) / turn;
      if (here > 1e-6 && here < 1 - 1e-6 && there > -1e-6 && there < 1 + 1e-6) found.push(here);
    }
  }
  return found.sort((x, y) => x - y);
}

/** The length in metres. It is measured in short steps, because the grid is bent. */
function length(line: readonly Uv[]): number {
  let metres = 0;
  for (let i = 1; i < line.length; i++) {
    const a = line[i - 1];
    const b = line[i];
    const steps = Math.ceil(Math.hypot(b[0] - a[0], b[1] - a[1]) / 0.5);
    const point = (k: number): Uv => [a[0] + ((b[0] - a[0]) * k) / steps, a[1] + ((b[1] - a[1]) * k) / steps];
    for (let k = 0; k < steps; k++) metres += 1000 * distance(point(k), point(k + 1));
  }
  return metres;
}

const pieceLengths = (line: readonly Uv[]) =>
  line.slice(1).map((point, i) => Math.hypot(point[0] - line[i][0], point[1] - line[i][1]));
const total = (lengths: readonly number[]) => lengths.reduce((sum, each) => sum + each, 0);

/** A spot's place on the grid. */
export function gridAt({ stretch, at }: RoadSpot): Uv {
  const { line, metres } = stretches[stretch];
  let share = Math.min(Math.max(at / metres, 0), 1);
  let i = 0;
  if (line.length > 2) {
    const lengths = pieceLengths(line);
    let left = share * total(lengths);
    while (i < lengths.length - 1 && left > lengths[i]) left -= lengths[i++];
    share = left / lengths[i];
  }
  const a = line[i];
  const b = line[i + 1];
  return [a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share];
}

/** At a crossing, the spot belongs to the larger road. */
const CROSSING_KM = 0.012;

/** The nearest spot on a road in the town. `isMeant` says which roads count. */
export function spotNear([u, v]: Uv, isMeant: (road: Road) => boolean = () => true): RoadSpot {
  let best: RoadSpot = { stretch: 0, at: 0 };
  let least = Infinity;
  stretches.forEach(({ line, metres, road }, stretch) => {
    if (!isMeant(road)) return;
    let before = 0;
    const lengths = pieceLengths(line);
    const whole = total(lengths);
    for (let i = 1; i < line.length; i++) {
      const a = line[i - 1];
      const b = line[i];
      const dU = b[0] - a[0];
      const dV = b[1] - a[1];
      const piece = lengths[i - 1];
      const share = Math.min(Math.max(((u - a[0]) * dU + (v - a[1]) * dV) / piece ** 2, 0), 1);
      const away = Math.hypot(a[0] + dU * share - u, a[1] + dV * share - v);
      if (away < least - CROSSING_KM)
        [least, best] = [away, { stretch, at: ((before + share * piece) / whole) * metres }];
      before += piece;
    }
  });
  return best;
}
