/*
 * Checks the steps for large, small, fractional and zero maxima; none is narrower than 1.
 */
import { scale } from './scale';

it.each([
  [294, 2, [0, 100, 200, 300]],
  [31, 2, [0, 20, 40]],
  [2, 2, [0, 1, 2]],
  [0.4, 5, [0, 1]],
  [0, 5, [0, 1]],
])('a scale for %s in about %s steps is round and holds it', (max, parts, steps) =>
  expect(scale(max, parts)).toEqual(steps),
);
