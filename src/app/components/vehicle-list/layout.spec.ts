/*
 * Checks the arithmetic behind the scrolling list with vehicles written as letters: where cards
 * lie, how far to scroll when the list changes, and which element draws which card.
 */
import type { LiveVehicleRecord } from '../../interfaces/live';
import { cardAt, cardTops, reuse, scrollShift } from './layout';

/** Each letter is a vehicle. A small letter has a card of 150 pixels, a capital letter one of 180. */
const laid = (letters: string) => {
  // Small letters come after "Z" in character order, so they get a location and capitals an empty
  // one. This is what makes the two heights differ.
  const vehicles = [...letters].map(vin => ({ vin, location: vin > 'Z' ? 'here' : '' }) as LiveVehicleRecord);
  return { vehicles, tops: cardTops(vehicles, 'RIR') };
};

test('cards lie one below the other', () => {
  const { tops } = laid('aBc');
  expect([...tops]).toEqual([0, 150, 330, 480]);
  // A card owns its upper edge but not its lower one: 149 is still card 0, 150 is card 1.
  // Positions outside the list give the first or last card.
  expect([-50, 0, 149, 150, 329, 330, 9999].map(y => cardAt(tops, y))).toEqual([0, 0, 0, 1, 1, 2, 2]);
  expect(cardAt(laid('').tops, 40)).toBe(0);
});

// At 160 the second card, b, is the first in view. If b is gone, as in "acd", the next survivor
// counts: c moves from 300 to 150, so -150. If none survives, the list stays.
test.each([
  ['abcd', 'xabcd', 160, 150],
  ['abcd', 'Abcd', 160, 30],
  ['abcd', 'acd', 160, -150],
  ['abcd', 'abcdef', 160, 0],
  ['abcd', 'xy', 160, 0],
])('from %s to %s the list scrolls along', (before, after, y, far) => {
  // "a" and "A" are the same vehicle, whose card has changed its height
  const same = (list: ReturnType<typeof laid>) => ({
    ...list,
    vehicles: list.vehicles.map(vehicle => ({ ...vehicle, vin: vehicle.vin.toLowerCase() })),
  });
  expect(scrollShift(same(laid(before)), same(laid(after)), y)).toBe(far);
});

test('the element of a card that has left the view shows another vehicle', () => {
  const rows = (letters: string) => laid(letters).vehicles.map(vehicle => ({ vehicle, place: 0, top: 0, slot: -1 }));
  const slots = (list: ReturnType<typeof rows>) => list.map(({ vehicle, slot }) => vehicle.vin + slot).join(' ');
  const first = reuse(rows('abc'), []);
  expect(slots(first)).toBe('a0 b1 c2');
  const next = reuse(rows('bcd'), first);
  expect(slots(next)).toBe('b1 c2 d0');
  expect(slots(reuse(rows('c'), next))).toBe('c2');
  // Only c2 was drawn before, so no element is free, and new numbers continue after the highest
  // one, 2.
  expect(slots(reuse(rows('cxy'), reuse(rows('c'), next)))).toBe('c2 x3 y4');
});
