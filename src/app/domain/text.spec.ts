import { digitsOf, figureOf, fullName, numberToArabic, splitNameArabic } from './text';

const translate = (half: string) => ({ AM: 'ص', PM: 'م' })[half]!;

test.each([
  [5, '٥'],
  ['12:30 PM', '١٢:٣٠ م'],
  ['9:05AM', '٩:٠٥ص'],
  ['AMMAN ROAD 7, 8 AM', 'AMMAN ROAD ٧, ٨ ص'],
  [null, ''],
])('%j reads %j in Arabic', (value, text) => {
  expect(numberToArabic(value, translate)).toBe(text);
});

test('takes the digits of any keyboard', () => expect(digitsOf('+٩٨ 76-۵')).toBe('98765'));

test.each([
  ['1,', '1'],
  ['-12,5', '-12.5'],
  ['١٢٫٥', '12.5'],
  ['1,234', '1234'],
  ['SAR 1,234.5', '1234.5'],
  ['1.234,5', '1234.5'],
  ['١٬٢٥٠٫٥', '1250.5'],
  ['١٢،٥', '12.5'],
  ['0,500', '0.500'],
  ['1.250.000', '1250000'],
  ['\u061c−٢٠', '-20'],
  ['1,48,204', '148204'],
  ['12 500', '12500'],
  ['12.500', '12.500'],
  ['60 L', '60'],
  ['Rs. 500', '500'],
])('%j is the number %j', (text, figure) => expect(figureOf(text)).toBe(figure));

test.each(['7-8', '60/80', '3.5-4', '1,234,5', '-$5', 'sixty', '-', ''])('%j is no number, and stays', text =>
  expect(figureOf(text)).toBe(text),
);

test.each([
  ['ABC@,@XYZ', 'ABC', 'XYZ', 'ABC (XYZ)'],
  ['ABC@,@', 'ABC', 'ABC', 'ABC'],
  ['ABC', 'ABC', 'ABC', 'ABC'],
])('%j is %j in English, %j in Arabic and %j in full', (name, english, arabic, full) => {
  expect({
    english: splitNameArabic(name, 'ltr'),
    arabic: splitNameArabic(name, 'rtl'),
    full: fullName(name),
  }).toEqual({
    english,
    arabic,
    full,
  });
});

test('a missing name becomes an empty text, and a number becomes its digits', () => {
  for (const [name, text] of [
    [null, ''],
    [1207, '1207'],
    [{}, ''],
  ] as [string, string][])
    expect([splitNameArabic(name, 'ltr'), fullName(name)]).toEqual([text, text]);
});
