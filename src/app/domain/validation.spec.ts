/*
 * Calls the mail check, the key filter and the tick logic of a list with plain values, without a
 * page around them.
 */
import { mailValidation, renderedItem, validateNo } from './validation';

test.each([
  ['a@b.com', true],
  ['first.last-name@mail.firm-x.co.sa', true],
  ['a@b.info', false],
  ['a@b.c', false],
  ['a@b', false],
  ['a..b@c.com', false],
  ['a+b@c.com', false],
  ['a@b@c.com', false],
  ['a'.repeat(100_000), false],
])('the address %.40s passes: %s', (address, passes) => {
  expect(mailValidation(address)).toBe(passes);
});

test.each([
  ['5', 53, true],
  ['a', 97, false],
  ['.', 46, false],
  ['backspace', 8, true],
])('a number field takes %s: %s', (_, which, taken) => {
  // `keyCode` is 0 here, so `which` decides.
  expect(validateNo({ which, keyCode: 0 })).toBe(taken);
});

test('"All" is ticked if all choices are, and ticks them all', () => {
  const entries = ['All', 'a', 'b', 'c'];
  expect(renderedItem('All', true, ['All'], entries)).toEqual(entries);
  expect(renderedItem('All', false, ['a', 'b', 'c'], entries)).toEqual([]);
  // With "c" ticked there are 3 choices, which is one less than the 4 entries, so "All" is added.
  expect(renderedItem('c', true, ['a', 'b', 'c'], entries)).toEqual(entries);
  expect(renderedItem('b', false, ['All', 'a', 'c'], entries)).toEqual(['a', 'c']);
});
