import { gather } from './grouping';

const spots = (...places: [number, number][]) => places.map(([x, y]) => ({ x, y }));
const sizes = (groups: { members: unknown[] }[]) => groups.map(({ members }) => members.length);

describe('gathering', () => {
  it('joins what lies within reach, edges included, around its middle', () => {
    const [group, lone] = gather(spots([0, 0], [40, -40], [41, 0]), 40);
    expect(group).toMatchObject({ x: 20, y: -20 });
    expect(lone).toMatchObject({ x: 41, y: 0 });
  });

  it('puts each spot into exactly one group, also across cells far from the middle of the map', () => {
    const row = spots(...Array.from({ length: 90 }, (_, i): [number, number] => [-5e6 + i * 30, 3e6]));
    const groups = gather(row, 40);
    expect(new Set(groups.flatMap(({ members }) => members)).size).toBe(90);
    expect(sizes(groups).every(size => size === 2)).toBe(true);
  });

  it('gathers thousands on one spot', () => {
    expect(sizes(gather(spots(...Array<[number, number]>(5000).fill([1, 1])), 40))).toEqual([5000]);
  });
});
