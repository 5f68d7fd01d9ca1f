/*
 * Checks that version parts compare as numbers, with missing or empty parts counting as zero.
 */
import { isNewer } from './version';

test.each([
  ['2.3.10', '2.3.9', true],
  ['2.10.0', '2.3.2', true],
  ['2.3.2', '', true],
  ['2.3', '2.3.0', false],
  ['2.3.2', '2.3.2', false],
  ['2.3.9', '2.3.10', false],
])('%s newer than "%s": %s', (version, than, newer) => expect(isNewer(version, than)).toBe(newer));
