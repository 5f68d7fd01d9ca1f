import type { Room } from './map-adapter';

export interface Spot {
  x: number;
  y: number;
}

/** Spots that stand close together, with their common middle. */
export interface Group<T extends Spot> extends Spot {
  members: T[];
}

/** Spots by the cells of a grid: neighbours are found without looking at all, so the time grows with their number alone. */
class Cells<T extends Spot> {
  private readonly cells = new Map<number, T[]>();

  constructor(private readonly size: number) {}

  // Far cells may share a key: distances are compared anyway.
  private key = (column: number, row: number) => Math.imul(column, 73856093) ^ Math.imul(row, 19349663);
  private cell = (value: number) => Math.floor(value / this.size);

  add(spot: T) {
    const key = this.key(this.cell(spot.x), this.cell(spot.y));
    const found = this.cells.get(key);
    if (found) found.push(spot);
    else this.cells.set(key, [spot]);
  }

  /** Tells all spots within the size of a cell, and some others. */
  near(spot: Spot, tell: (spot: T) => void) {
    this.around(spot, cell => cell.forEach(tell));
  }

  /** Takes out all spots within the size of a cell, so that nobody has to look at them again. */
  take({ x, y }: Spot): T[] {
    const taken: T[] = [];
    this.around({ x, y }, (cell, key) => {
      const left: T[] = [];
      for (const spot of cell) {
        const isNear = Math.abs(spot.x - x) <= this.size && Math.abs(spot.y - y) <= this.size;
        (isNear ? taken : left).push(spot);
      }
      this.cells.set(key, left);
    });
    return taken;
  }

  private around({ x, y }: Spot, look: (cell: T[], key: number) => void) {
    for (let column = this.cell(x) - 1, right = column + 2; column <= right; column++)
      for (let row = this.cell(y) - 1, top = row + 2; row <= top; row++) {
        const key = this.key(column, row);
        const cell = this.cells.get(key);
        if (cell) look(cell, key);
      }
  }
}

/** Gathers each spot with all others within `reach` of it that no earlier group has taken. */
export function gather<T extends Spot>(spots: readonly T[], reach: number): Group<T>[] {
  const cells = new Cells<T>(reach);
  for (const spot of spots) cells.add(spot);

  const taken = new Set<T>();
  const groups: Group<T>[] = [];
  for (const spot of spots) {
    if (taken.has(spot)) continue;
    const members = cells.take(spot);
    let x = 0;
    let y = 0;
    for (const member of members) {
      taken.add(member);
      x += member.x;
      y += member.y;
    }
    groups.push({ x: x / members.length, y: y / members.length, members });
  }
  return groups;
}

/** Takes a lone spot whose picture would cover another picture into that one's group. `y` grows upwards. */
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
  // the largest first: they take in what would cover them
  return [...groups]
    .sort((a, b) => b.members.length - a.members.length)
    .filter(each => {
      let host: Group<T> | undefined;
      if (each.members.length === 1) cells.near(each, other => touch(each, other) && (host ??= other));
      if (host) host.members.push(...each.members);
      else cells.add(each);
      return !host;
    });
}

/** How far a spot is from where most of `crowd` is. */
function fromMiddle(crowd: readonly Spot[]) {
  const middle = (places: number[]) => new Float64Array(places).sort()[places.length >> 1];
  const x = middle(crowd.map(spot => spot.x));
  const y = middle(crowd.map(spot => spot.y));
  return (spot: Spot) => Math.max(Math.abs(spot.x - x), Math.abs(spot.y - y));
}

/** The nearest first to where most of `crowd` is. */
export function nearestFirst<T extends Spot>(spots: readonly T[], crowd: readonly Spot[]): T[] {
  const distance = fromMiddle(crowd);
  return [...spots].sort((a, b) => distance(a) - distance(b));
}

/** One in so many spots may be far from the others. */
const FAR = 50;

/** All spots but a few that are farther than the others from where most of them are. */
export function most<T extends Spot>(spots: readonly T[]): readonly T[] {
  const distance = fromMiddle(spots);
  const distances = new Float64Array(spots.map(distance)).sort();
  const farthest = distances[spots.length - Math.floor(spots.length / FAR) - 1];
  return spots.filter(spot => distance(spot) <= farthest);
}
