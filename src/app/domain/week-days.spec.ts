import { dayText, daysOf, maskOf } from './week-days';

// Sunday weighs 64 and Saturday 1. 129 is above 127, which switches Sunday on, and its lowest bit
// adds Saturday.
test.each([
  [127, 'Sun#Mon#Tue#Wed#Thu#Fri#Sat'],
  ['65', 'Sun#_#_#_#_#_#Sat'],
  [96, 'Sun#Mon#_#_#_#_#_'],
  [1, '_#_#_#_#_#_#Sat'],
  [129, 'Sun#_#_#_#_#_#Sat'],
  ['', '_#_#_#_#_#_#_'],
  ['none', '_#_#_#_#_#_#_'],
])('the mask %j reads %s', (mask, text) => expect(dayText(daysOf(mask))).toBe(text));

// 82 is 64 + 16 + 2: Sunday, Tuesday and Friday.
test('chosen days make the mask that reads as them', () => expect(maskOf(daysOf(82))).toBe(82));
