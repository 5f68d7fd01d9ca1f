/*
 * Works a `ComboBox` as a user would, by clicks, keys and typed text, and checks what it chooses
 * and what its list says. `shown` puts the box into the document and returns helpers that wait
 * after each step until the box is stable. They look up the entries anew at each call and in the
 * whole document, so a test can go on using them after the list has closed, opened or changed.
 */
import { TestBed } from '@angular/core/testing';
import { ComboBox, LONG_LIST } from './combo-box';

const KEYS: Record<string, number> = { ArrowDown: 40, ArrowUp: 38, End: 35, Home: 36, Enter: 13, Escape: 27, ' ': 32 };
/**
 * One entry more than `LONG_LIST`. The search test counts on 60 to 500 entries: with fewer, some
 * of Driver 50 to 59 are missing, and with more, Driver 500 is found as well.
 */
const drivers = Array.from({ length: LONG_LIST + 1 }, (_, at) => ({ label: `Driver ${at}`, value: at }));
const statuses = ['Running', 'Idle', 'Stop', 'No Transmission'].map(value => ({ label: value, value }));

async function shown(inputs: Record<string, unknown>) {
  const box = TestBed.createComponent(ComboBox);
  // An element outside the document cannot take the focus, and `press` sends its keys to whatever
  // has it.
  document.body.append(box.nativeElement);
  const set = async (more: Record<string, unknown>) => {
    // `label` is set again with each call, so a test that wants another one must pass it every
    // time.
    Object.entries({ label: 'Status', ...more }).forEach(([name, value]) => box.componentRef.setInput(name, value));
    await box.whenStable();
  };
  await set(inputs);
  const field: HTMLElement = box.nativeElement.querySelector('button');
  return {
    box: box.componentInstance,
    field,
    set,
    options: () => [...document.querySelectorAll<HTMLElement>('[role=option]')],
    search: () => document.querySelector<HTMLInputElement>('[type=search]')!,
    click: async (element: HTMLElement) => {
      element.click();
      await box.whenStable();
    },
    /** Presses keys where the focus is. */
    press: async (...keys: string[]) => {
      for (const key of keys) {
        // The browser does not derive `keyCode` from `key`, so both are given. A letter has the
        // code of its capital: "n" gives 78.
        const keyCode = KEYS[key] ?? key.toUpperCase().charCodeAt(0);
        const event = new KeyboardEvent('keydown', { key, keyCode, bubbles: true, cancelable: true });
        document.activeElement!.dispatchEvent(event);
        await box.whenStable();
      }
    },
    type: async (text: string) => {
      const field = document.querySelector<HTMLInputElement>('[type=search]')!;
      field.value = text;
      // Setting `value` from a script fires no event, so the box would not notice the text without
      // this one.
      field.dispatchEvent(new Event('input'));
      await box.whenStable();
    },
  };
}

test('a long list is searched; "all" then means those that are found, and the next opening begins anew', async () => {
  const { box, click, field, options, search, type } = await shown({ options: drivers, chosen: [3] });
  await click(field);
  await type('driver ٥'); // as an Arabic keyboard writes it
  expect(options()[0].textContent).toContain('Select all found (11)');
  await click(options()[0]);
  // Driver 3 is not among those found. It stays chosen when the 11 others are added, and also when
  // the second click takes them away.
  expect(box.chosen()).toEqual([3, 5, 50, 51, 52, 53, 54, 55, 56, 57, 58, 59]);
  await click(options()[0]);
  expect(box.chosen()).toEqual([3]);
  await click(field);
  expect(options()).toEqual([]);
  await click(field);
  expect(search().value).toBe('');
});

test('by keyboard: it opens, goes to what is typed, chooses, and closes without closing what is below', async () => {
  const { box, field, options, press } = await shown({ options: statuses, one: true });
  const below = vi.fn();
  document.body.addEventListener('keydown', below);
  // Also runs when an expectation fails; otherwise the listener would stay on the body for the
  // tests that follow.
  onTestFinished(() => document.body.removeEventListener('keydown', below));
  const here = () => document.getElementById(field.getAttribute('aria-activedescendant')!)?.textContent?.trim();
  field.focus();
  await press('ArrowDown');
  expect(here()).toBe('Running');
  await press('End');
  expect(here()).toBe('No Transmission');
  await press('s');
  // The jump to a typed letter may come later than `press` returns, so this tries again until it
  // has happened.
  await vi.waitFor(() => expect(here()).toBe('Stop'));
  await press(' ');
  expect([box.chosen(), options().length]).toEqual([['Stop'], 0]);
  await press('Enter');
  expect(here()).toBe('Stop');
  // Forgets the earlier keys, so that the count below is for Escape alone.
  below.mockClear();
  await press('Escape');
  expect([options().length, below.mock.calls.length]).toEqual([0, 0]);
  expect(document.activeElement).toBe(field);
});

test('Enter right after quickly typed letters chooses the entry that they name', async () => {
  const { box, field, press } = await shown({ options: statuses, one: true });
  field.focus();
  // The list opens at "Running", so an Enter that did not wait for the letters would choose that.
  await press('ArrowDown', 'n', 'o', 'Enter');
  await vi.waitFor(() => expect(box.chosen()).toEqual(['No Transmission']));
});

test('an empty list tells whether it still loads, has failed, or is empty; opening it again asks again', async () => {
  const { box, click, field, options, set } = await shown({ options: [], state: 'loading' });
  const again = vi.fn();
  box.again.subscribe(again);
  const says = () => options().map(option => option.textContent);
  await click(field);
  expect(says()).toEqual(['Loading']);
  await set({ state: 'failed' });
  expect(says()).toEqual(['The list did not load']);
  await click(field);
  await click(field);
  // One call in all: the first opening, while the list was loading, did not ask again. Of the two
  // clicks, the first closes the list and the second opens it.
  expect(again).toHaveBeenCalledOnce();
  await set({ state: 'ready' });
  expect(says()).toEqual(['No data available']);
});
