/*
 * Tests `DateTime` through the document, as a user would work with it. `draw` renders the field
 * and returns helpers that type, press keys and read the result. Focus is the state that they
 * share: `press` sends its keys to the element that has it, and `day` tells which one that is. The
 * calendar is loaded separately and takes the focus later, so the tests wait for a label with
 * `vi.waitFor` before they press the next key.
 */
import { Directionality } from '@angular/cdk/bidi';
import { TestBed } from '@angular/core/testing';
import { languageInitializer } from '../../../environments/environment';
import { localStamp } from '../../domain/time';
import { PageDirection } from '../../services/shell/page-direction';
import { DateTime } from './date-time';

/**
 * An event that is made from `key` alone has the keyCode 0, but Material's calendar goes by
 * keyCode. Keys that are not listed here get undefined, which is enough where the code reads
 * `key`.
 */
const CODES: Record<string, number> = {
  Enter: 13,
  PageDown: 34,
  End: 35,
  ArrowLeft: 37,
  ArrowUp: 38,
  ArrowRight: 39,
  ArrowDown: 40,
};

async function draw(inputs: { date: Date | null; max?: Date; time?: boolean }) {
  TestBed.configureTestingModule({
    imports: [DateTime],
    providers: [{ provide: Directionality, useClass: PageDirection }],
  });
  await TestBed.compileComponents(); // this waits for the calendar, which is loaded on its own
  const fixture = TestBed.createComponent(DateTime);
  // Only an element in the document can take the focus, and both `press` and `day` depend on that.
  document.body.append(fixture.nativeElement);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  const date = () => fixture.componentInstance.date();
  return {
    field,
    moment: () => date() && localStamp(date()!),
    day: () => document.activeElement!.getAttribute('aria-label'),
    type: async (text: string) => {
      field.focus();
      field.value = text;
      // Setting `value` in code fires no event, so the input event is sent by hand. The blur then
      // lets the field replace a text that was read as a date with its usual form.
      field.dispatchEvent(new Event('input'));
      field.blur();
      await fixture.whenStable();
    },
    press: async (key: string, held: KeyboardEventInit = {}) => {
      // Material's calendar chooses a day on the keyup that follows Enter's keydown, so both are
      // sent. The focused element is looked up for each, since the first may move the focus.
      for (const type of ['keydown', 'keyup']) {
        const event = new KeyboardEvent(type, { key, bubbles: true, cancelable: true, ...held });
        document.activeElement!.dispatchEvent(Object.defineProperty(event, 'keyCode', { value: CODES[key] }));
      }
      await fixture.whenStable();
    },
  };
}

// The initializer is one object for the whole file: without this, a case in rtl would turn the
// arrow keys round in the tests after it.
afterEach(() => (languageInitializer.directory = 'ltr'));

// Direction, key, first day and expected day. The last allowed day is the 20th, so ArrowDown from
// the 16th stops there instead of at the 23rd, and End from the 1st stops there instead of at the
// 31st. In rtl, ArrowLeft goes a day forward and ArrowRight a day back.
it.each([
  ['ltr', 'ArrowDown', 20, '20 October 2026'],
  ['ltr', 'ArrowDown', 16, '20 October 2026'],
  ['ltr', 'PageDown', 16, '20 October 2026'],
  ['ltr', 'End', 1, '20 October 2026'],
  ['ltr', 'ArrowLeft', 16, '15 October 2026'],
  ['rtl', 'ArrowLeft', 16, '17 October 2026'],
  ['rtl', 'ArrowRight', 1, '30 September 2026'],
  ['ltr', 'ArrowUp', 4, '27 September 2026'],
] as const)('the keyboard walks the allowed days: %s, %s on day %i', async (direction, key, from, to) => {
  languageInitializer.directory = direction;
  const { field, press, day } = await draw({ date: new Date(2026, 9, from), max: new Date(2026, 9, 20, 23) });
  field.focus();
  // This first key goes to the field and opens the calendar; the key under test must wait until a
  // day has the focus.
  await press('ArrowDown');
  await vi.waitFor(() => expect(day()).toBe(`${from} October 2026`));
  await press(key);
  await vi.waitFor(() => expect(day()).toBe(to));
});

it('a chosen day keeps the time that was set, but not one after the latest', async () => {
  const { field, press, day, moment } = await draw({
    date: new Date(2026, 9, 18, 16, 1),
    max: new Date(2026, 9, 20, 10, 42),
  });
  // Each round starts from the result of the one before. The 19th keeps 16:01, but on the 20th
  // that is later than the maximum, so the time becomes 10:42.
  for (const [key, chosen, kept] of [
    ['ArrowRight', '19 October 2026', '2026-10-19 16:01:00'],
    ['ArrowRight', '20 October 2026', '2026-10-20 10:42:00'],
  ]) {
    field.focus();
    await press('ArrowDown');
    await vi.waitFor(() => expect(day()).toContain('October'));
    await press(key);
    await vi.waitFor(() => expect(day()).toBe(chosen));
    await press('Enter');
    expect(moment()).toBe(kept);
    await vi.waitFor(() => expect(day()).toBe('Hour'));
  }
});

it('without a time, the calendar closes once a day is chosen, even if it was chosen before', async () => {
  const { field, press, day } = await draw({ date: new Date(2026, 9, 18), time: false });
  field.focus();
  await press('ArrowDown');
  await vi.waitFor(() => expect(day()).toBe('18 October 2026'));
  // The focused day is already the chosen one. It is reported again only because `Calendar` passes
  // its date as a range of one day.
  await press('Enter');
  expect(document.querySelector('[role=dialog]')).toBeNull();
  expect(document.activeElement).toBe(field);
});

it.each([
  ['Delete', null, ''],
  ['Backspace', null, ''],
  ['a', '2026-10-18 00:00:00', '18 Oct 2026'],
])('while the calendar is open, %s belongs to the whole text in the field', async (key, date, shown) => {
  const { field, press, day, moment } = await draw({ date: new Date(2026, 9, 18), time: false });
  field.click();
  await vi.waitFor(() => expect(day()).toBe('18 October 2026'));
  await press(key, { ctrlKey: key === 'a' });
  expect([moment(), field.value, document.activeElement]).toEqual([date, shown, field]);
  expect(field.value.slice(field.selectionStart!, field.selectionEnd!)).toBe(shown);
});

it.each(['Delete', 'Backspace'])('%s in the list of hours keeps the date', async key => {
  const { field, press, day, moment } = await draw({ date: new Date(2026, 9, 18, 16, 1) });
  field.click();
  await vi.waitFor(() => expect(day()).toBe('18 October 2026'));
  document.querySelector<HTMLElement>('[role=dialog] select')!.focus();
  await press(key);
  expect([moment(), day()]).toEqual(['2026-10-18 16:01:00', 'Hour']);
});

it('the calendar closes when the page below it scrolls, but not by itself', async () => {
  const { field, day, press } = await draw({ date: new Date(2026, 9, 18), time: false });
  const scroll = async (place: Element) => {
    place.dispatchEvent(new Event('wheel', { bubbles: true }));
    // Shift does nothing in the calendar or the field; pressing it is a way to wait until the page
    // has settled.
    await press('Shift');
    return !!document.querySelector('[role=dialog]');
  };
  field.click();
  await vi.waitFor(() => expect(day()).toBe('18 October 2026'));
  // The order matters: the second scroll closes the calendar, so the one within it must come
  // first.
  expect([await scroll(document.activeElement!), await scroll(document.body)]).toEqual([true, false]);
});

it('a typed day keeps the time; what is no date, or too late, stays in the field and makes it invalid', async () => {
  const { field, type, moment } = await draw({
    date: new Date(2026, 9, 18, 16, 1),
    max: new Date(2026, 9, 20, 10, 42),
  });
  // The texts go into the same field one after the other. Two refused ones leave no date, yet
  // 20/10/2026 still gets 16:01 from the last date there was, which `max` then cuts to 10:42. An
  // empty field has no date either, but is valid.
  for (const [text, date, shown] of [
    ['5/1/2026', '2026-01-05 16:01:00', '5 Jan 2026 16:01'],
    ['31 June 2026', null, '31 June 2026'],
    ['21/10/2026', null, '21/10/2026'],
    ['20/10/2026', '2026-10-20 10:42:00', '20 Oct 2026 10:42'],
    ['', null, ''],
  ] as const) {
    await type(text);
    expect([moment(), field.value, field.validity.valid]).toEqual([date, shown, !!date || !text]);
  }
});
