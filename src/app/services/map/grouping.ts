export interface Spot {
  x: number;
  y: number;
}

/** Spots that stand close together, with their common middle. */
export interface Group<T extends Spot> extends Spot {
  members: T[];
}

/**
 * Gathers each spot with all others within `reach` of it that no earlier group has taken.
 * Only neighbouring cells of a grid are looked at, so the time grows with the number of spots alone.
 */
export function gather<T extends Spot>(spots: readonly T[], reach: number): Group<T>[] {
  const cell = (value: number) => Math.floor(value / reach);
  // Far cells may share a key: distances are compared anyway.
  const key = (column: number, row: number) => Math.imul(column, 73856093) ^ Math.imul(row, 19349663);
  const cells = new Map<number, T[]>();
  for (const spot of spots) {
    const at = key(cell(spot.x), cell(spot.y));
    const found = cells.get(at);
    if (found) found.push(spot);
    else cells.set(at, [spot]);
  }

  const taken = new Set<T>();
  const groups: Group<T>[] = [];
  for (const spot of spots) {
    if (taken.has(spot)) continue;
    const members: T[] = [];
    let x = 0;
    let y = 0;
    for (let column = cell(spot.x) - 1, right = column + 2; column <= right; column++)
      for (let row = cell(spot.y) - 1, top = row + 2; row <= top; row++)
        for (const near of cells.get(key(column, row)) ?? []) {
          if (Math.abs(near.x - spot.x) > reach || Math.abs(near.y - spot.y) > reach || taken.has(near)) continue;
          taken.add(near);
          members.push(near);
          x += near.x;
          y += near.y;
        }
    groups.push({ x: x / members.length, y: y / members.length, members });
  }
  return groups;
}
