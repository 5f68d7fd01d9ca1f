/*
 * Creates `Kit` before a PrimeNG button, since the test is about the button's state once that
 * service exists.
 */
import { TestBed } from '@angular/core/testing';
import { Button } from 'primeng/button';
import { Kit } from './kit';

test('a button that the kit draws, such as those of a calendar, takes no focus by itself', () => {
  TestBed.inject(Kit);
  const drawn = TestBed.createComponent(Button);
  drawn.detectChanges();
  const button = drawn.nativeElement.querySelector('button');
  expect(button.hasAttribute('autofocus')).toBe(false);
});
