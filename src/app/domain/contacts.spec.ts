import { hasBadAddress, isTooLong, newAddresses } from './contacts';

test.each([
  ['0551234567,0557654321', false],
  ['0551234567, 0557654321', false],
  [' 0551234567', true],
  ['0551234567,  0557654321', true],
  ['+966551234567', true],
])('the numbers "%s" are too long: %s', (numbers, tooLong) => expect(isTooLong(numbers)).toBe(tooLong));

test('only newly typed addresses are checked, not those that were stored before', () => {
  const listed = 'ops@fleet.example,night@fleet.com';
  expect(hasBadAddress(listed, listed)).toBe(false);
  expect(newAddresses('ops@fleet.example,day@fleet.com', listed)).toEqual(['day@fleet.com']);
  expect(hasBadAddress('ops@fleet.example,day@fleet', listed)).toBe(true);
  expect(hasBadAddress('a@fleet.com, b@fleet.com')).toBe(true);
});
