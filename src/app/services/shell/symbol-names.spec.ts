/*
 * Sends pointer events to buttons in the test page and looks for the element `.symbol-name`. The
 * name appears after a delay, so fake timers must run before each look.
 */
import { nameSymbols } from './symbol-names';

const ICON = '<app-icon></app-icon>';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ['by its label', `<button aria-label="Zoom in">${ICON}</button>`, 'Zoom in'],
  ['by its hidden word', `<a>${ICON}<span class="sr"> Alerts </span><span class="count">105</span></a>`, 'Alerts'],
  ['not beside a word', `<button aria-label="Filter">${ICON} Filter</button>`, undefined],
])('a symbol under a resting mouse is named: %s', (_, markup, name) => {
  nameSymbols(document);
  const control = new DOMParser().parseFromString(markup, 'text/html').body.firstElementChild!;
  document.body.append(control);
  const symbol = control.querySelector('app-icon')!;
  // This event has no coordinates. Its place still differs from the empty `pressed`, so the timer
  // starts.
  symbol.dispatchEvent(Object.assign(new Event('pointerover', { bubbles: true }), { pointerType: 'mouse' }));
  vi.runAllTimers();
  const sign = () => document.querySelector('.symbol-name');
  expect(sign()?.textContent).toBe(name);
  symbol.dispatchEvent(new Event('pointerdown', { bubbles: true }));
  expect(sign()).toBeNull();
});

test('an icon that appears under the mouse is named once the mouse moves', () => {
  nameSymbols(document);
  const [account, close] = ['Account', 'Close'].map(ariaLabel =>
    Object.assign(document.createElement('button'), { ariaLabel }),
  );
  document.body.append(account, close);
  const mouse = (type: string, on: Element, clientX: number) =>
    on.dispatchEvent(new PointerEvent(type, { pointerType: 'mouse', bubbles: true, clientX }));
  const named = () => {
    vi.runAllTimers();
    return document.querySelector('.symbol-name')?.textContent;
  };
  mouse('pointerover', close, 9);
  mouse('pointerdown', close, 9);
  // Same place as the press, "9 0", as if the click had closed a dialog above this button: no
  // timer starts.
  mouse('pointerover', account, 9);
  expect(named()).toBeUndefined();
  // The mouse has to leave first: a second `pointerover` on the same button is ignored. It then
  // returns at "8 0", which is not the pressed place.
  mouse('pointerover', document.body, 50);
  mouse('pointerover', account, 8);
  expect(named()).toBe('Account');
});
