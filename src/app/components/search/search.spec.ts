/*
 * Drives the search field through its inputs and DOM events. One test covers the delayed count for
 * screen readers, the other both ways to clear the text and how far the Escape key travels.
 */
import { TestBed } from '@angular/core/testing';
import { Search } from './search';

test('a screen reader hears how much was found once the user has stopped typing', async () => {
  // Only the timeout functions are faked.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const host = TestBed.createComponent(Search);
  const said = () => (host.nativeElement as HTMLElement).querySelector('[role=status]')!.textContent;
  const find = (text: string, found: number) => {
    host.componentRef.setInput('text', text);
    host.componentRef.setInput('found', found);
    host.detectChanges();
  };
  host.componentRef.setInput('hint', 'Plate No');
  find('K', 30);
  vi.advanceTimersByTime(500);
  // New text restarts the wait. 500 ms later, 1000 ms after the first letter, nothing is said yet;
  // after another 500 ms the latest count, 12, is told.
  find('KH', 12);
  vi.advanceTimersByTime(500);
  host.detectChanges();
  expect(said()).toBe('');
  vi.advanceTimersByTime(500);
  host.detectChanges();
  expect(said()).toBe('12 results');
});

test('the cross or Escape clears the search, and closes nothing else', async () => {
  const host = TestBed.createComponent(Search);
  const page: HTMLElement = host.nativeElement;
  host.componentRef.setInput('hint', 'Plate No');
  await host.whenStable();
  const field = page.querySelector('input')!;
  const type = async (text: string) => {
    field.value = text;
    field.dispatchEvent(new Event('input'));
    await host.whenStable();
  };
  const closes = vi.fn();
  // The listener sits on the host, around the field, so it hears just those key presses that the
  // field lets bubble.
  page.addEventListener('keydown', closes);
  const escape = () => field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));

  await type('KHB');
  page.querySelector('button')!.click();
  await host.whenStable();
  expect({
    text: host.componentInstance.text(),
    field: field.value,
    button: page.querySelector('button'),
  }).toEqual({
    text: '',
    field: '',
    button: null,
  });

  await type('KHB');
  escape();
  expect([host.componentInstance.text(), closes.mock.calls.length]).toEqual(['', 0]);
  // The text is empty by now, so the field leaves this Escape alone and it gets through.
  escape();
  expect(closes).toHaveBeenCalledOnce();
});
