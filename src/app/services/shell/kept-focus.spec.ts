/*
 * Plays a list whose rows vanish while they hold the focus, and checks where `keepFocus` puts it
 * next.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { keepFocus } from './kept-focus';

test('from a row that has gone the keyboard goes to the next one, and at the end to the one before', async () => {
  // Replaces layout: an element in the document has one box, a removed one has none, which decides
  // whether it counts as shown.
  vi.spyOn(Element.prototype, 'getClientRects').mockImplementation(function (this: Element) {
    return (this.isConnected ? [{}] : []) as never;
  });
  TestBed.runInInjectionContext(() => keepFocus(document, TestBed.inject(Router)));
  const list = document.body.appendChild(document.createElement('ul'));
  for (const name of ['A', 'B', 'C'])
    list
      .appendChild(document.createElement('li'))
      .appendChild(Object.assign(document.createElement('button'), { textContent: name }));
  const [, second] = list.querySelectorAll('button');
  second.focus();
  // B was at index 1, where C now stands. When C goes from index 1 too, the index is limited to
  // the last row left, A.
  for (const next of ['C', 'A']) {
    const pressed = document.activeElement as HTMLElement;
    pressed.click();
    pressed.parentElement!.remove();
    document.body.dispatchEvent(new Event('focusout', { bubbles: true })); // stands for the next drawing of the page
    await vi.waitFor(() => expect(document.activeElement!.textContent).toBe(next));
  }
});
