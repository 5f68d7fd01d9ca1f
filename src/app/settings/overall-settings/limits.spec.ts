/*
 * These tests fix the rules for values sent to a device: how a step changes a limit, which texts
 * are accepted, and how the command is spelled.
 */
import { commandOf, stepped, valueFault } from './limits';

// From 10.9 a step up gives 11.0, and from there the text is returned unchanged. An empty text
// parses to NaN, which fails both comparisons, so it stays empty.
test('the buttons change a limit by 0.1, between 0 and 11', () => {
  expect({
    up: stepped('10.9', 1),
    roundUp: stepped('11.0', 1),
    down: stepped('0.1', -1),
    lowest: stepped('0.0', -1),
    empty: stepped('', 1),
  }).toEqual({
    up: '11.0',
    roundUp: '11.0',
    down: '0.0',
    lowest: '0.0',
    empty: '',
  });
});

const NONE = 'Please add some values in respected fields';
const WRONG = 'Please Enter Valid Numbers';
// A leading point is fine as long as a digit follows. A lone point, a second point or a minus sign
// does not fit the pattern, and an empty text has its own message.
test.each([
  ['10.9', undefined],
  ['.5', undefined],
  ['11.0', WRONG],
  ['1.2.3', WRONG],
  ['.', WRONG],
  ['-1', WRONG],
  ['', NONE],
])('"%s" as a limit: %s', (value, fault) => expect(valueFault('harshBraking', value)).toBe(fault));

test('the odometer has no upper limit, and its own command', () => {
  expect(valueFault('setOdometer', '148204')).toBeUndefined();
  expect([commandOf('setOdometer', '500'), commandOf('harshBraking', '2.5')]).toEqual([
    'ResetOdometre-500',
    'harshBraking-2.5',
  ]);
});
