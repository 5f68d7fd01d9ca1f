import type { Room } from './map-adapter';

export interface Spot {
  x: number;
  y: number;
}

/** Spots that stand close together, with their common middle. */
export interface Group<T extends Spot> extends Spot {
  members: T[];
}

/** Spots in the cells of a grid. To find a spot's neighbours, only the cells around it are searched, not all spots. */
class Cells<T extends Spot> {
  private readonly cells = new Map<number, T[]>();

  constructor(private readonly size: number) {}

  // distant cells may get the same key: that does no harm, because distances are compared as well
  private key = (column: number, row: number) => Math.imul(column, 73856093) ^ Math.imul(row, 19349663);
  private cell = (value: number) => Math.floor(value / this.size);

  add(spot: T) {
    const key = this.key(this.cell(spot.x), this.cell(spot.y));
    const found = this.cells.get(key);
    if (found) found.push(spot);
    else this.cells.set(key, [spot]);
  }

  /** Finds a spot that fulfils `meet`, in this cell or next to it. Creates no objects: it is called thousands of times. */
  find<S extends Spot>(spot: S, meet: (spot: S, other: T) => boolean): T | undefined {
    const column = this.cell(spot.x);
    const row = this.cell(spot.y);
    let found = this.among(column, row, spot, meet); // most are in the same cell
    for (let i = column - 1; !found && i <= column + 1; i++)
      for (let j = row - 1; !found && j <= row + 1; j++) found = this.among(i, j, spot, meet);
    return found;
  }

  private among<S extends Spot>(column: number, row: number, spot: S, meet: (spot: S, other: T) => boolean) {
    const cell = this.cells.get(this.key(column, row));
    if (cell) for (const other of cell) if (meet(spot, other)) return other;
    return undefined;
  }
}

/** Groups spots: each joins a group whose first spot is within `reach`, or begins a new one. */
export function gather<T extends Spot>(spots: readonly T[], reach: number): Group<T>[] {
  const begun = new Cells<Group<T>>(reach);
  const groups: Group<T>[] = [];
  const meet = (a: Spot, b: Spot) => Math.abs(a.x - b.x) <= reach && Math.abs(a.y - b.y) <= reach;
  for (const spot of spots) {
    const host = begun.find(spot, meet);
    if (host) host.members.push(spot);
    else {
      const group = { x: spot.x, y: spot.y, members: [spot] };
      groups.push(group);
      begun.add(group);
    }
  }
  for (const group of groups) {
    const { members } = group;
    group.x = members.reduce((sum, { x }) => sum + x, 0) / members.length;
    group.y = members.reduce((sum, { y }) => sum + y, 0) / members.length;
  }
  return groups;
}

/** Puts a single spot into another group if their pictures would overlap. `y` grows upwards. */
export function declutter<T extends Spot>(groups: readonly Group<T>[], lone: Room, group: Room): Group<T>[] {
  const reach = ({ members }: Group<T>) => (members.length > 1 ? group : lone);
  const touch = (a: Group<T>, b: Group<T>) => {
    const one = reach(a);
    const other = reach(b);
    const east = b.x - a.x;
    const north = b.y - a.y;
    const beside = east >= one.right + other.left || -east >= one.left + other.right;
    return !beside && north < one.top + other.bottom && -north < one.bottom + other.top;
  };
  const cells = new Cells<Group<T>>(Math.max(lone.left + lone.right, lone.top + lone.bottom));
  // from the largest group on: single spots come last, and join the groups that they would cover
  return [...groups]
    .sort((a, b) => b.members.length - a.members.length)
    .filter(each => {
      const host = each.members.length === 1 && cells.find(each, touch);
      if (host) host.members.push(...each.members);
      else cells.add(each);
      return !host;
    });
}

/** To find the middle of thousands of spots, so many of them are enough. */
const SAMPLE = 1000;
function sample<T>(all: readonly T[]): readonly T[] {
  const step = Math.ceil(all.length / SAMPLE);
  return all.filter((_, i) => i % step === 0);
}

/** Returns a function that tells a spot's distance from the middle (the median) of `crowd`. */
function fromMiddle(crowd: readonly Spot[]) {
  const some = sample(crowd);
  const middle = (places: number[]) => new Float64Array(places).sort()[places.length >> 1];
  const x = middle(some.map(spot => spot.x));
  const y = middle(some.map(spot => spot.y));
  return (spot: Spot) => Math.max(Math.abs(spot.x - x), Math.abs(spot.y - y));
}

/** The spots in order of their distance from the middle of `crowd`. */
export function nearestFirst<T extends Spot>(spots: readonly T[], crowd: readonly Spot[]): T[] {
  const distance = fromMiddle(crowd);
  return [...spots].sort((a, b) => distance(a) - distance(b));
}

/** `withoutFarthest` leaves out one in so many spots. */
const FAR = 50;

/** All spots but the few that are farthest from the middle. */
export function withoutFarthest<T extends Spot>(spots: readonly T[]): readonly T[] {
  const distance = fromMiddle(spots);
  const distances = new Float64Array(sample(spots).map(distance)).sort();
  const farthest = distances[distances.length - Math.floor(distances.length / FAR) - 1];
  return spots.filter(spot => distance(spot) <= farthest);
}
