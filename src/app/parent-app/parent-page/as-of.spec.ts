/*
 * Sends a visibilitychange event to an AsOf whose list is an hour old or brand new; only the first
 * is older than its limit of one minute.
 */
import { TestBed } from '@angular/core/testing';
import { AsOf } from './as-of';

test.each([
  ['an hour', 60, 1],
  ['a moment', 0, 0],
])('who takes up the phone %s later asks for newer answers, or needs none', (_, minutes, asked) => {
  const fixture = TestBed.createComponent(AsOf);
  fixture.componentRef.setInput('at', new Date(Date.now() - minutes * 60_000));
  const again = vi.fn();
  fixture.componentInstance.again.subscribe(again);
  document.dispatchEvent(new Event('visibilitychange'));
  expect(again).toHaveBeenCalledTimes(asked);
});
