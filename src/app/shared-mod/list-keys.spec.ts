/*
 * Checks `entryAt` both with events sent to a div or an input, where the target matters, and with
 * events that are never dispatched.
 */
import { entryAt } from './list-keys';

it.each<[string, number | undefined, KeyboardEventInit?, string?]>([
  ['ArrowDown', 6],
  ['ArrowUp', 4],
  ['PageDown', 8],
  ['PageUp', 2],
  ['Home', 0],
  ['End', 9],
  ['a', undefined],
  ['ArrowUp', undefined, { altKey: true }],
  ['End', 9, {}, ''],
  ['End', undefined, {}, 'typed'],
  ['PageDown', 8, {}, 'typed'],
])('in a list of 10 that shows 3, %s leads from entry 5 to %s', (key, to, modifiers, typed) => {
  const field: HTMLElement = document.createElement(typed === undefined ? 'div' : 'input');
  if (field instanceof HTMLInputElement) field.value = typed!;
  let led: number | undefined;
  // 3.4 entries in view count as 3 whole ones, so PageDown leads from 5 to 8 and PageUp to 2.
  field.addEventListener('keydown', event => (led = entryAt(event, { here: 5, count: 10, seen: 3.4 })));
  field.dispatchEvent(new KeyboardEvent('keydown', { key, ...modifiers }));
  expect(led).toBe(to);
});

it('stays in the list, also in an empty one', () => {
  const press = (key: string, here: number, count: number) =>
    entryAt(new KeyboardEvent('keydown', { key }), { here, count, seen: 3 });
  // With two entries, 0 - 1 stays at 0 and 0 + 3 stops at 1; from -1, no entry, ArrowDown reaches
  // the first.
  expect([press('ArrowUp', 0, 2), press('PageDown', 0, 2), press('ArrowDown', -1, 2)]).toEqual([0, 1, 0]);
  expect(press('ArrowDown', 0, 0)).toBeUndefined();
});
