import { nameSymbols } from './symbol-names';

const ICON = '<app-icon></app-icon>';

test.each([
  ['by its label', `<button aria-label="Zoom in">${ICON}</button>`, 'Zoom in'],
  ['by its hidden word', `<a>${ICON}<span class="sr"> Alerts </span><span class="count">105</span></a>`, 'Alerts'],
  ['not beside a word', `<button aria-label="Filter">${ICON} Filter</button>`, undefined],
])('a symbol under a resting mouse is named: %s', (_, markup, name) => {
  vi.useFakeTimers();
  const page = new DOMParser().parseFromString(markup, 'text/html');
  nameSymbols(page);
  const symbol = page.querySelector('app-icon')!;
  const says = () => page.querySelector<HTMLElement>('.tip')?.dataset['says'];
  const send = (type: string) =>
    symbol.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { pointerType: 'mouse' }));
  send('pointerover');
  expect(says()).toBeUndefined();
  vi.runAllTimers();
  expect(says()).toBe(name);
  send('pointerdown');
  expect(says()).toBeUndefined();
  vi.useRealTimers();
});
