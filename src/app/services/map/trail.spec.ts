/*
 * Runs a trail on plain arrays instead of map lines, so that the tests can read which corners
 * ended up in which line.
 */
import type { Position } from '../../domain/place';
import { Trail } from './trail';

const at = (lat: number): Position => ({ lat, lng: 46 });
const piece = (from: number, to: number) => [at(from), at(to)];

describe('a trail', () => {
  let lines: Position[][];
  let trail: Trail<Position[]>;
  const latitudes = () => lines.map(line => line.map(({ lat }) => lat));

  // The first callback returns the very array that `lines` holds, and the second refills it in
  // place, so a redraw shows up in `lines`.
  beforeEach(() => {
    lines = [];
    trail = new Trail(
      corners => lines[lines.push(corners) - 1],
      (line, corners) => line.splice(0, Infinity, ...corners),
    );
  });

  // [0, 2] starts where [0, 1] did and replaces it. [2, 3] starts at the end of that, so 0 is
  // settled and the line grows to 0, 2, 3.
  it('joins the pieces of each movement into one straight line', () => {
    for (const [from, to] of [
      [0, 1],
      [0, 2],
      [2, 3],
      [2, 4],
      [4, 4.5],
    ])
      trail.add(piece(from, to));
    expect(latitudes()).toEqual([[0, 2, 4, 4.5]]);
  });

  it('begins a new line after a jump, and after the old one was removed', () => {
    trail.add(piece(0, 1));
    trail.add(piece(5, 6));
    trail.forget();
    trail.add(piece(6, 7));
    expect(latitudes()).toEqual([
      [0, 1],
      [5, 6],
      [6, 7],
    ]);
  });

  it('never redraws more than the end of a long way, and leaves no gap', () => {
    // The 51st settled corner ends a line: the first one runs from 0 to 51, and the next begins at
    // 51 again.
    for (let i = 0; i < 2000; i++) trail.add(piece(i, i + 1));
    expect(Math.max(...lines.map(line => line.length))).toBeLessThan(300);
    lines.slice(1).forEach((line, i) => expect(line[0]).toEqual(lines[i].at(-1)));
  });
});
