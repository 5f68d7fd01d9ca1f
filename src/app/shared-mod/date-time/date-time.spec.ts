import { TestBed } from '@angular/core/testing';
import { localStamp } from '../../domain/time';
import { DateTime } from './date-time';

it.each([
  ['2026-10-20 04:01:18 PM', '2026-10-20 16:01:18'],
  ['٢٠٢٦-١٠-٢٠ ١٦:٠١', '2026-10-20 16:01:00'],
  ['2026-06-31 16:01', null],
])('takes a pasted moment as the lists write it, if there is such a day: %s', async (pasted, moment) => {
  const fixture = TestBed.createComponent(DateTime);
  await fixture.whenStable();
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  field.dispatchEvent(new Event('beforeinput', { bubbles: true }));
  field.value = pasted;
  field.dispatchEvent(new Event('input'));
  const date = fixture.componentInstance.date();
  expect(date && localStamp(date)).toBe(moment);
});
