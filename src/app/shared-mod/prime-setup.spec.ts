/*
 * Checks that a PrimeNG button has no `autofocus` attribute. `PrimeSetup` is injected first,
 * because its constructor replaces the hook on `AutoFocus.prototype`.
 */
import { TestBed } from '@angular/core/testing';
import { Button } from 'primeng/button';
import { PrimeSetup } from './prime-setup';

test('a button that PrimeNG draws, such as those of a calendar, takes no focus by itself', () => {
  TestBed.inject(PrimeSetup);
  const drawn = TestBed.createComponent(Button);
  drawn.detectChanges();
  const button = drawn.nativeElement.querySelector('button');
  expect(button.hasAttribute('autofocus')).toBe(false);
});
