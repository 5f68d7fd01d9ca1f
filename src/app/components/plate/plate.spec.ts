/*
 * Checks which names are split into letters and digits: a single word or spaced single letters
 * before the number are, whole words before it are not, and null becomes "--".
 */
import { TestBed } from '@angular/core/testing';
import { Plate } from './plate';

test.each([
  ['KHB 1207', ['KHB', '1207']],
  ['هـ س د 6612', ['هـ س د', '6612']],
  ['ر س د ٤٨٢٢', ['ر س د', '٤٨٢٢']],
  ['North gate 12', ['North gate 12']],
  ['Ahmed Al Harbi', ['Ahmed Al Harbi']],
  [null, ['--']],
])('%s stands in its parts', async (name, parts) => {
  const fixture = TestBed.createComponent(Plate);
  fixture.componentRef.setInput('name', name);
  await fixture.whenStable();
  const shown = [...fixture.nativeElement.querySelectorAll('b')].map(part => part.textContent);
  expect(shown).toEqual(parts);
});
