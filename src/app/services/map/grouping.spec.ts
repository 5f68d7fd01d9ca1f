/*
 * Tries the grouping functions on points whose result can be worked out by hand. `spots` builds
 * them from pairs of numbers, and `sizes` reduces groups to their member counts where the places
 * don't matter. The cases sit close to the limits of the distances, so a changed comparison shows
 * up here.
 */
import { declutter, gather, withoutFarthest } from './grouping';

const spots = (...places: [number, number][]) => places.map(([x, y]) => ({ x, y }));
const sizes = (groups: { members: unknown[] }[]) => groups.map(({ members }) => members.length);

describe('gathering', () => {
  it('joins the markers within the given distance, and puts the group in their middle', () => {
    // Distance counts from a group's first spot: 41 is beyond the reach of 40, though the second
    // spot is only 1 away across.
    const [group, lone] = gather(spots([0, 0], [40, -40], [41, 0]), 40);
    expect(group).toMatchObject({ x: 20, y: -20 });
    expect(lone).toMatchObject({ x: 41, y: 0 });
  });

  it('puts each spot into exactly one group, also across cells far from the middle of the map', () => {
    // With 30 between neighbours and a reach of 40, the second spot joins the first, but the third
    // is 60 away and begins a new group, so 90 spots make 45 pairs.
    const row = spots(...Array.from({ length: 90 }, (_, i): [number, number] => [-5e6 + i * 30, 3e6]));
    const groups = gather(row, 40);
    expect(new Set(groups.flatMap(({ members }) => members)).size).toBe(90);
    expect(sizes(groups).every(size => size === 2)).toBe(true);
  });

  it('joins thousands of markers at the same place', () => {
    expect(sizes(gather(spots(...Array<[number, number]>(5000).fill([1, 1])), 40))).toEqual([5000]);
  });
});

describe('decluttering', () => {
  // Two plates need 50 + 40 = 90 pixels side by side, so 80 joins them; a plate left of a number
  // needs 50 + 15 = 65, so 70 keeps them apart.
  const plate = { top: 50, right: 50, bottom: 5, left: 40 };
  const mark = { top: 15, right: 15, bottom: 15, left: 15 };
  const group = (x: number, y: number, size = 1) => ({
    x,
    y,
    members: spots(...Array<[number, number]>(size).fill([x, y])),
  });
  const places = (...groups: ReturnType<typeof group>[]) =>
    declutter(groups, plate, mark).map(({ x, y, members }) => [x, y, members.length]);

  it.each([
    ['a plate over a number', [group(0, 0), group(45, 30, 7)], [[45, 30, 8]]],
    [
      'a plate beside a number',
      [group(0, 0), group(70, 30, 7)],
      [
        [70, 30, 7],
        [0, 0, 1],
      ],
    ],
    [
      'a plate below a number',
      [group(0, 0), group(0, -25, 7)],
      [
        [0, -25, 7],
        [0, 0, 1],
      ],
    ],
    ['two plates', [group(0, 0), group(80, 0)], [[0, 0, 2]]],
    [
      'two numbers',
      [group(0, 0, 2), group(20, 0, 3)],
      [
        [20, 0, 3],
        [0, 0, 2],
      ],
    ],
  ])('looks at %s', (_, groups, left) => expect(places(...groups)).toEqual(left));
});

// Of 50 spots one is cut, and of 2 none. Of 100 the limit is the third largest distance, 5, which
// ten city spots share, so only the distant one goes.
it('leaves out the few positions that are far from all others', () => {
  const city = Array.from({ length: 99 }, (_, i): [number, number] => [i % 10, i / 10]);
  expect(withoutFarthest(spots([500, 0], ...city))).toHaveLength(99);
  expect(withoutFarthest(spots([500, 0], ...city))).not.toContainEqual({ x: 500, y: 0 });
  expect(withoutFarthest(spots([500, 0], ...city.slice(50)))).toHaveLength(49);
  expect(withoutFarthest(spots([500, 0], [0, 0]))).toHaveLength(2);
});
