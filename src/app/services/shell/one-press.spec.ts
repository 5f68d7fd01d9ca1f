/*
 * Sends made-up clicks through the capturing listeners of `takeDoublePressForOne` and records
 * which ones reach the buttons' own handlers. Each test has its own document, so listeners and
 * remembered clicks don't mix.
 */
import { takeDoublePressForOne } from './one-press';

test('the second click of a double click is dropped, except on buttons that count', () => {
  const page = document.implementation.createHTMLDocument();
  takeDoublePressForOne(page);
  const pressed: string[] = [];
  const button = (look: string) => {
    const button = page.body.appendChild(page.createElement('button'));
    button.className = look;
    button.onclick = () => pressed.push(look);
    return (detail: number) => button.dispatchEvent(new MouseEvent('click', { detail, bubbles: true }));
  };
  const [save, more, row] = ['btn', 'btn btn--again', 'row'].map(button);
  // On `save`, details 2 and 3 are dropped, while both 1s and both 0s pass: four presses. Zero
  // means a key or code and is never held back. `more` takes both of its clicks. The last click
  // lands on `row`, but its first one hit `save`, so it is dropped.
  const presses: [(detail: number) => void, number][] = [
    ...([1, 2, 3, 1, 0, 0] as const).map((detail): [typeof save, number] => [save, detail]),
    ...([1, 2] as const).map((detail): [typeof save, number] => [more, detail]),
    [save, 1],
    [row, 2], // the page has changed under the finger
  ];
  presses.forEach(([press, detail]) => press(detail));
  expect(pressed).toEqual([...Array(4).fill('btn'), ...Array(2).fill('btn btn--again'), 'btn']);
});

test('two quick taps of a finger are one, also where the browser takes each for the first', () => {
  const page = document.implementation.createHTMLDocument();
  takeDoublePressForOne(page);
  const save = page.body.appendChild(Object.assign(page.createElement('button'), { className: 'btn' }));
  const pressed = vi.fn();
  save.onclick = pressed;
  // Both clicks say `detail: 1`, so only the finger and the short time between them mark the
  // second as a repeat.
  for (const pointerType of ['touch', 'touch']) {
    save.dispatchEvent(new PointerEvent('pointerdown', { pointerType, bubbles: true }));
    save.dispatchEvent(new MouseEvent('click', { detail: 1, bubbles: true }));
  }
  expect(pressed).toHaveBeenCalledTimes(1);
});

test('a quick tap reaches no question that the first one has opened, but another check box', () => {
  const page = document.implementation.createHTMLDocument();
  takeDoublePressForOne(page);
  const list = page.body.appendChild(page.createElement('ul'));
  const pressed: string[] = [];
  const box = (name: string, parent: Element) => {
    const box = parent.appendChild(Object.assign(page.createElement('input'), { type: 'checkbox' }));
    box.onclick = () => pressed.push(name);
    return box;
  };
  const tap = (target: Element) => {
    target.dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'touch', bubbles: true }));
    target.dispatchEvent(new MouseEvent('click', { detail: 1, bubbles: true, cancelable: true }));
  };
  // A check box is not inside a button, so no first button is remembered, and the quick tap on the
  // second box passes: its list was already there at the first tap.
  tap(box('one', list));
  tap(box('two', list));
  // Added after the first tap noted what stood on the page, so the alert counts as unseen and the
  // tap inside it is dropped.
  const question = page.body.appendChild(page.createElement('ion-alert'));
  tap(box('confirm', question));
  expect(pressed).toEqual(['one', 'two']);
});
