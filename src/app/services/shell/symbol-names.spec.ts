import { nameSymbols } from './symbol-names';

const ICON = '<app-icon></app-icon>';

test.each([
  ['by its label', `<button aria-label="Zoom in">${ICON}</button>`, 'Zoom in'],
  ['by its hidden word', `<a>${ICON}<span class="sr"> Alerts </span><span class="count">105</span></a>`, 'Alerts'],
  ['not beside a word', `<button aria-label="Filter">${ICON} Filter</button>`, ''],
])('a symbol under the mouse is named: %s', (_, markup, title) => {
  nameSymbols(document);
  const control = new DOMParser().parseFromString(markup, 'text/html').body.firstElementChild as HTMLElement;
  document.body.append(control);
  const symbol = control.querySelector('app-icon')!;
  symbol.dispatchEvent(Object.assign(new Event('pointerover', { bubbles: true }), { pointerType: 'mouse' }));
  expect(control.title).toBe(title);
});
