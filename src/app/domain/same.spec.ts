/*
 * Runs isSame on pairs that must be equal and pairs that must differ, including nested lists,
 * dates, functions and sets.
 */
import { isSame } from './same';

const day = (n: number) => new Date(2026, 9, n);
const ask = () => undefined;

// With `a` and `b` both undefined, the key counts and values match, so only the test `name in b`
// tells the objects apart.
test.each([
  [{ vins: ['a'], from: day(1), ask }, { vins: ['a'], from: day(1), ask }, true],
  [NaN, NaN, true],
  [{ vins: ['a'] }, { vins: ['a', 'b'] }, false],
  [day(1), day(2), false],
  [{ a: undefined }, { b: undefined }, false],
  [{}, [], false],
  [null, {}, false],
  [{ ask }, { ask: () => undefined }, false],
  [new Set(['a']), new Set(['b']), false],
])('%j and %j', (a, b, same) => expect(isSame(a, b)).toBe(same));
