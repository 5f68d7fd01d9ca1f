import { TestBed } from '@angular/core/testing';
import { languageInitializer } from '../../../environments/environment';
import { localStamp } from '../../domain/time';
import { DateTime } from './date-time';

afterEach(() => (languageInitializer.directory = 'ltr'));

it.each([
  ['ltr', 'ArrowDown', 20, 20],
  ['ltr', 'ArrowDown', 16, 20],
  ['ltr', 'PageDown', 16, 20],
  ['ltr', 'End', 1, 20],
  ['ltr', 'ArrowLeft', 16, 15],
  ['rtl', 'ArrowLeft', 16, 17],
  ['rtl', 'ArrowRight', 1, 30],
  ['ltr', 'ArrowUp', 4, 27],
] as const)('the keyboard walks the allowed days: %s, %s on day %i', async (direction, key, from, to) => {
  languageInitializer.directory = direction;
  const fixture = TestBed.createComponent(DateTime);
  fixture.componentRef.setInput('date', new Date(2026, 9, from));
  fixture.componentRef.setInput('max', new Date(2026, 9, 20, 23));
  await fixture.whenStable();
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  const press = async (on: Element, name: string) => {
    const event = new KeyboardEvent('keydown', { key: name, bubbles: true });
    const codes: Record<string, number> = { ArrowDown: 40, PageDown: 34 };
    on.dispatchEvent(Object.defineProperty(event, 'which', { value: codes[name] }));
    await fixture.whenStable();
  };
  const day = () => parseInt(document.activeElement!.textContent!);
  await press(field, 'ArrowDown');
  await vi.waitFor(() => expect(day()).toBe(from));
  await press(document.activeElement!, key);
  await vi.waitFor(() => expect(day()).toBe(to));
});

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
