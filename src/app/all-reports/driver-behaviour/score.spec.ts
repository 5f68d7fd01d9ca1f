/*
 * Checks that scores are cut, not rounded, and may be missing.
 */
import { wholeScore } from './score';

test.each([
  [71.6, 71],
  ['99.9 %', 99],
  ['', null],
  [undefined, null],
])('a score of %j is %j', (sent, shown) => expect(wholeScore(sent)).toBe(shown));
