/*
 * Drives a register through its page, as a user would: it presses buttons, clicks rows and looks
 * at what the mocked services, forms and actions were called with. `register` builds the view from
 * a small default configuration that a test can override in part, and returns the mocks together
 * with helpers for clicking. Many tests hold an answer back with a `Subject` or an open promise,
 * to see what the view does while its list or an action is still pending. Tests for a phone
 * override the platform first, since `register` already creates the services.
 */
import { TestBed } from '@angular/core/testing';
import { of, Subject } from 'rxjs';
import { languageInitializer } from '../../../environments/environment';
import { CommonService } from '../../services/common.service';
import { BLOCKED } from '../../services/export/print';
import { AppPlatform } from '../../services/platform/platform';
import type { Removal } from '../record-form/record-form';
import type { Register } from './register';
import { RegisterView } from './register-view';

interface Card {
  no: string;
  imei: string;
}
/**
 * The empty `imei` matters: some tests refuse to delete a card that has one, so the first can be
 * deleted and the second can not.
 */
const cards: Card[] = [
  { no: '1', imei: '' },
  { no: '2', imei: '86' },
];

describe('a register', () => {
  // `part` replaces single settings of the default register, and `answer` is the button that the
  // user presses in any question.
  async function register(part: Partial<Register<Card>> = {}, answer = 'Ok') {
    const common = TestBed.inject(CommonService);
    const toast = vi.spyOn(common, 'presentToast').mockResolvedValue();
    const ask = vi.spyOn(common, 'ask').mockImplementation(async () => answer);
    vi.spyOn(common, 'waitFor').mockImplementation(work => work);
    // Each read yields new copies of the cards, so a choice that outlasts a reload can not rest on
    // the identity of the objects.
    const read = vi.fn(() => of(cards.map(card => ({ ...card }))));
    // Resolves to `undefined`, as a form does that reports nothing saved.
    const form = vi.fn(async (_?: Card, __?: Removal) => undefined);
    const fixture = TestBed.createComponent(RegisterView<Card>);
    fixture.componentRef.setInput('of', {
      title: 'SIM cards',
      read,
      form,
      id: (card: Card) => card.no,
      columns: [{ field: 'no', head: 'Number' }],
      exports: [
        { head: 'Number', value: (card: Card) => card.no },
        { head: 'IMEI', value: (card: Card) => card.imei },
      ],
      ...part,
    } satisfies Register<Card>);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    // The whole trimmed text has to match, so a label with a count, as 'Stop 2', must be given
    // with it. A button that does not exist makes the test fail with an error here.
    const press = async (name: string) => {
      [...page.querySelectorAll('button')].find(button => button.textContent!.trim() === name)!.click();
      await fixture.whenStable();
    };
    // Does not wait for the view; a test that looks at the page right afterwards has to do so
    // itself.
    const pick = (row: number) => page.querySelectorAll<HTMLElement>('tbody tr')[row].click();
    const chosen = () => page.querySelectorAll('tr.is-here').length;
    return { common, toast, ask, read, form, press, pick, chosen, fixture };
  }

  test('a file waits for the list', async () => {
    // Nothing has been emitted when 'PDF' is pressed, so the file can not be made until `next`
    // below.
    const answer = new Subject<Card[]>();
    const { common, press } = await register({ read: () => answer });
    const createPdf = vi.spyOn(common, 'createPdf').mockResolvedValue();
    await press('PDF');
    expect(createPdf).not.toHaveBeenCalled();
    answer.next(cards);
    await vi.waitFor(() => expect(createPdf).toHaveBeenCalled());
    const [, all, shown] = createPdf.mock.lastCall!;
    expect([all.length, shown?.length]).toEqual([2, 2]);
  });

  test('a file that is asked for right after a save has the change', async () => {
    const saved = new Subject<Card[]>();
    // The first read answers at once, the second, which follows the closed form, stays open. The
    // file has to wait for that one: it holds card 3, not the two cards that were on screen when
    // 'PDF' was pressed.
    const answers = [of(cards), saved];
    const { common, press, pick } = await register({ read: () => answers.shift()! });
    const createPdf = vi.spyOn(common, 'createPdf').mockResolvedValue();
    pick(0);
    await press('Edit');
    await press('PDF');
    expect(createPdf).not.toHaveBeenCalled();
    saved.next([{ no: '3', imei: '' }]);
    await vi.waitFor(() => expect(createPdf).toHaveBeenCalled());
    const [, all, shown] = createPdf.mock.lastCall!;
    expect([all, shown]).toEqual([[['3', '']], [['3', '']]]);
  });

  test('opens the form with the chosen row, then reads the list again with nothing chosen', async () => {
    const { toast, read, form, press, pick, chosen } = await register();
    await press('Edit');
    expect(toast).toHaveBeenCalledWith('Please select a row to edit');
    pick(1);
    await press('Edit');
    expect(form.mock.calls).toEqual([[cards[1], undefined]]);
    // Two reads are the first one and the one after the form. The press without a chosen row led
    // to neither a form nor a read.
    expect([chosen(), read.mock.calls.length]).toEqual([0, 2]);
  });

  describe('whose list is being read again', () => {
    // Returns a register in which card 2 is chosen while a second read is still open; `reply`
    // answers that read.
    async function late(part: Partial<Register<Card>> = {}) {
      // Every read gets a subject of its own, and `reply` uses the latest, so the first answer can
      // not pass for the second.
      const answers: Subject<Card[] | null>[] = [];
      const read = () => {
        answers.push(new Subject());
        return answers.at(-1)!;
      };
      const list = await register({ select: 'one', read, ...part });
      const reply = async (rows: Card[] | null) => {
        answers.at(-1)!.next(rows);
        await list.fixture.whenStable();
      };
      await reply(cards);
      // The row has to be chosen before `again`, as the tests ask what becomes of this choice when
      // the new list arrives.
      list.pick(1);
      list.fixture.componentInstance.again();
      await list.fixture.whenStable();
      return { ...list, reply };
    }

    // The columns are the answer to the open read, the calls of the form, and the messages. In the
    // first case the form has to get the imei 99 from the new list, not the 86 of the row that was
    // clicked.
    test.each([
      [
        'the form begins with what is stored now',
        [{ no: '2', imei: '99' }],
        [[{ no: '2', imei: '99' }, undefined]],
        [],
      ],
      ['no form opens for a row that it has lost', [cards[0]], [], ['Please select a row to edit']],
      ['no form opens if it does not load', null, [], ['The data did not load']],
    ])('%s', async (_, rows, opened, told) => {
      const { form, press, reply, toast } = await late();
      await press('Edit');
      expect(form).not.toHaveBeenCalled();
      await reply(rows);
      expect([form.mock.calls, toast.mock.calls.flat()]).toEqual([opened, told]);
    });

    test('so do a button in its rows, and an action that says so', async () => {
      const now = [cards[0], { no: '2', imei: '99' }];
      const run = vi.fn(async () => undefined);
      const inRows = await late({ button: { label: 'Rights', run } });
      ([...inRows.fixture.nativeElement.querySelectorAll('tbody button')][1] as HTMLElement).click();
      await inRows.reply(now);
      const above = await late({ actions: [{ label: 'Copy', icon: 'copy-simple', newest: true, run }] });
      await above.press('Copy');
      await above.reply(now);
      // The button in a row hands over its row alone; the action above the list hands over the
      // chosen rows and then the whole list. Both get the objects of the new answer.
      expect(run.mock.calls).toEqual([[now[1]], [[now[1]], now]]);
    });
  });

  /** A list of thirty cards, and a form behind which there is one more. */
  function growing(saved: boolean) {
    let rows = Array.from({ length: 30 }, (_, no) => ({ no: `SIM ${no}`, imei: '1' }));
    // Adds the card whatever `saved` says. With `false` it plays a card that somebody else has
    // added while the user cancelled the form.
    const form = async () => {
      // The new card goes to the end of the 31, so it is not on the first page. Its number lacks
      // the word SIM, which lets a filter or a search hide it.
      rows = [...rows, { no: 'new', imei: '2' }];
      return saved;
    };
    return { read: () => of(rows), form };
  }

  test('turns to the page of what was just added, and selects it if the next step needs it', async () => {
    const { fixture, press, chosen } = await register({ ...growing(true), picksAdded: true });
    await press('Add');
    expect(fixture.nativeElement.querySelector('tr.is-new').textContent).toContain('new');
    // Being marked as new and being chosen are separate: `picksAdded` asks for the second, so that
    // a next step finds the row in `picked`.
    expect(fixture.componentInstance.picked().map(({ no }) => no)).toEqual(['new']);
    expect(chosen()).toBe(1);
  });

  test('stays on its page if the user adds nothing, whatever others have added', async () => {
    const { fixture, press } = await register(growing(false));
    await press('Add');
    expect(fixture.nativeElement.querySelector('tbody tr').textContent).toContain('SIM 0');
    expect(fixture.nativeElement.querySelector('.is-new')).toBeNull();
  });

  test('shows what was just added although a filter or a search would hide it', async () => {
    const { fixture, press } = await register(growing(true));
    const page: HTMLElement = fixture.nativeElement;
    // The filter opens outside the element of the view, so its input and button are looked up in
    // the whole document.
    page.querySelector<HTMLElement>('th .filter')!.click();
    await fixture.whenStable();
    document.querySelector<HTMLInputElement>('app-column-filter input')!.value = 'SIM';
    document.querySelector<HTMLElement>('app-column-filter [type=submit]')!.click();
    await fixture.whenStable();
    await press('Add');
    expect(page.querySelector('tr.is-new')!.textContent).toContain('new');

    // The platform can no longer be overridden once services have been created, so the second half
    // starts with a fresh test bed.
    TestBed.resetTestingModule();
    TestBed.overrideProvider(AppPlatform, { useValue: { phone: true } });
    const phone = await register({ ...growing(true), cards: true });
    const search = phone.fixture.nativeElement.querySelector('input[type=search]');
    search.value = 'SIM';
    // Setting `value` from a script fires no event, so the view would not notice the search
    // without this.
    search.dispatchEvent(new Event('input'));
    await phone.fixture.whenStable();
    await phone.press('Add');
    expect(phone.fixture.nativeElement.querySelector('app-row-card.is-new').textContent).toContain('new');
    // The search is emptied rather than bypassed, so the field agrees with the cards that are
    // shown.
    expect(search.value).toBe('');
  });

  test('on a phone, many cards can be searched by their heading, also with Arabic digits', async () => {
    TestBed.overrideProvider(AppPlatform, { useValue: { phone: true } });
    const rows = Array.from({ length: 30 }, (_, no) => ({ no: `SIM ${no}`, imei: '2' }));
    const { fixture } = await register({ cards: true, read: () => of(rows) });
    const field = fixture.nativeElement.querySelector('input[type=search]');
    // Small letters and the Arabic digits for 27 have to find 'SIM 27', and no other of the thirty
    // cards.
    field.value = 'sim٢٧';
    field.dispatchEvent(new Event('input'));
    await fixture.whenStable();
    expect(fixture.nativeElement.querySelector('app-answer-cards').textContent).toContain('SIM 27');
    expect(fixture.nativeElement.querySelectorAll('app-row-card').length).toBe(1);
  });

  test("on a phone a row is deleted in its form, in the list's words", async () => {
    TestBed.overrideProvider(AppPlatform, { useValue: { phone: true } });
    const send = vi.fn(() => of({ done: true }));
    const refuse = ([card]: readonly Card[]) => (card.imei ? 'held by a device' : undefined);
    const { form, press, fixture } = await register({ cards: true, remove: { refuse, send }, say: { sure: 'Gone?' } });
    // The list itself offers no deletion here; the form receives it as its second argument
    // instead.
    expect(fixture.nativeElement.textContent).not.toContain('Delete');
    fixture.nativeElement.querySelectorAll('.whole')[1].click();
    await fixture.whenStable();
    // Both functions are called without a row, since the removal is already bound to the card that
    // was opened. Its header is the question from `say`.
    const remove = form.mock.lastCall![1]!;
    expect({
      header: remove.header,
      refusal: remove.refuse!(),
      outcome: await remove.run(),
    }).toEqual({
      header: 'Gone?',
      refusal: 'held by a device',
      outcome: { done: true },
    });
    expect(send).toHaveBeenCalledWith([cards[1]]);
    await press('Add');
    // A card that is only being added has nothing to delete, so neither a row nor a removal is
    // passed.
    expect(form.mock.lastCall).toEqual([undefined, undefined]);
  });

  test('on a phone cards are ticked where many can be chosen', async () => {
    TestBed.overrideProvider(AppPlatform, { useValue: { phone: true } });
    const formForMany = vi.fn(async () => undefined);
    const { fixture, press } = await register({ cards: ['no'], select: 'many', formForMany });
    fixture.nativeElement.querySelectorAll('.tick').forEach((tick: HTMLElement) => tick.click());
    await fixture.whenStable();
    await press('Edit');
    // All ticked cards go to the form for many in one call, and the ticks are cleared once it has
    // closed.
    expect(formForMany).toHaveBeenCalledWith(cards);
    expect(fixture.nativeElement.querySelectorAll(':checked').length).toBe(0);
  });

  test('on a phone one tick chooses all cards that a search has left', async () => {
    TestBed.overrideProvider(AppPlatform, { useValue: { phone: true } });
    const rows = Array.from({ length: 30 }, (_, no) => ({ no: `SIM ${no}`, imei: '' }));
    const { fixture } = await register({ cards: true, select: 'many', read: () => of(rows) });
    // Makes one change, lets the view settle and counts what is chosen. The calls build on each
    // other, so their order matters.
    const picked = async (change: () => void) => {
      change();
      await fixture.whenStable();
      return fixture.componentInstance.picked().length;
    };
    const page: HTMLElement = fixture.nativeElement;
    const search = page.querySelector<HTMLInputElement>('input[type=search]')!;
    const find = (text: string) => () => {
      search.value = text;
      search.dispatchEvent(new Event('input'));
    };
    const all = () => page.querySelector<HTMLElement>('.tools .tick')!.click();
    // 'SIM 2' leaves SIM 2 and SIM 20 to 29, which are 11 cards. The search for 'SIM 1' changes no
    // tick, and ticking all then adds SIM 1 and SIM 10 to 19, which makes 22.
    const counts = [await picked(find('SIM 2')), await picked(all), await picked(find('SIM 1')), await picked(all)];
    // ticked cards stay in view beside those that the next search finds
    expect([...counts, await picked(find(''))]).toEqual([0, 11, 11, 22, 22]);
    // With no search the tick adds the 8 cards left of the thirty. Pressed again when all are
    // chosen, it clears them.
    expect([await picked(all), await picked(all)]).toEqual([30, 0]);
  });

  test('the question before a deletion names the chosen rows, which no filter hides', async () => {
    // The deletion fails on purpose, so that both rows stay chosen for the second attempt.
    const send = vi.fn(() => of({ done: false }));
    const { ask, chosen, fixture, press, pick } = await register({ select: 'many', remove: { send } });
    pick(0);
    pick(1);
    await press('Delete');
    // Each name stands between the Unicode characters for an isolate, which keep its writing
    // direction from disturbing the text around it.
    expect(ask).toHaveBeenCalledWith(expect.objectContaining({ subHeader: '2 rows: \u20681\u2069, \u20682\u2069' }));
    fixture.nativeElement.querySelector('th .filter').click();
    await fixture.whenStable();
    const filter = document.querySelector('app-column-filter')!;
    filter.querySelector('input')!.value = '2';
    filter.querySelector<HTMLElement>('[type=submit]')!.click();
    await fixture.whenStable();
    // The filter for '2' does not match card 1, but a chosen row stays in view. Otherwise the user
    // would delete a row that is not on screen.
    expect(chosen()).toBe(2);
    await press('Delete');
    expect(send).toHaveBeenLastCalledWith(cards);
  });

  test('a button that acts at once says on how many rows', async () => {
    const run = vi.fn(async () => undefined);
    const { pick, press } = await register({
      select: 'many',
      actions: [{ label: 'Stop', icon: 'stop', rests: true, run }],
    });
    pick(0);
    pick(1);
    // `pick` does not wait, and the button has to show its count before `press` looks for 'Stop
    // 2'.
    await TestBed.tick();
    await press('Stop 2');
    // The first argument holds the chosen rows, the second the whole list; here both are the same
    // two cards.
    expect(run).toHaveBeenCalledWith(cards, cards);
  });

  test('names a row by more than its first column where that is not enough', async () => {
    const columns = [{ field: 'no', head: 'Number', value: ({ no }: Card) => `No. ${no}` }];
    const remove = { send: () => of({}) };
    const { ask, pick, press } = await register({ columns, namedBy: ['no', 'imei'], remove }, 'Cancel');
    pick(1);
    await press('Delete');
    // The number appears as its column shows it, with 'No.' before it. The imei has no column, so
    // its plain value follows, and both form one name.
    expect(ask).toHaveBeenCalledWith(expect.objectContaining({ subHeader: '\u2068No. 2 86\u2069' }));
  });

  test('names a row with the digits that it has in the list', async () => {
    languageInitializer.selectedLang = 'ar';
    // Only `no` is marked as a number, so 2 turns into an Arabic digit while the imei keeps its
    // 86.
    const columns = [{ field: 'no', head: 'Number', number: true }];
    const remove = { send: () => of({}) };
    const { ask, pick, press } = await register({ columns, namedBy: ['no', 'imei'], remove }, 'Cancel');
    pick(1);
    await press('Delete');
    // Set back before the expectation, so that its failure does not leave the other tests in
    // Arabic.
    languageInitializer.selectedLang = 'en';
    expect(ask).toHaveBeenCalledWith(expect.objectContaining({ subHeader: '\u2068٢ 86\u2069' }));
  });

  test('of many chosen rows none can be edited', async () => {
    const { toast, form, press, pick, chosen, fixture } = await register({ select: 'many' });
    pick(0);
    fixture.nativeElement.querySelectorAll('tbody input')[1].click();
    await fixture.whenStable();
    expect(chosen()).toBe(2);
    await press('Edit');
    expect(toast).toHaveBeenCalledWith('Select one row for edit');
    // The refusal also clears the choice, so the user starts anew with a single row.
    expect([form.mock.calls.length, chosen()]).toEqual([0, 0]);
  });

  // The columns after the title are the clicked row, the answer to the question, the outcome, the
  // last message, the number of requests and the rows still chosen. Row 1 has an imei, so it is
  // refused with no request. Only the deletion that is done clears the choice.
  test.each([
    ['refused before it is asked', 1, 'Ok', true, 'held by a device', 0, 1],
    ['asked and taken back', 0, 'Cancel', true, undefined, 0, 1],
    ['failed: the choice stays', 0, 'Ok', false, 'gone?', 1, 1],
    ['done', 0, 'Ok', true, 'gone?', 1, 0],
  ])('a deletion %s', async (_, row, answer, saved, said, sent, left) => {
    const send = vi.fn(() => of({ done: saved, tell: 'gone?' }));
    const refuse = ([card]: readonly Card[]) => (card.imei ? 'held by a device' : undefined);
    const { toast, press, pick, chosen } = await register({ remove: { refuse, send } }, answer);
    pick(row);
    await press('Delete');
    expect({
      said: toast.mock.lastCall?.[0],
      sent: send.mock.calls.length,
      left: chosen(),
    }).toEqual({
      said,
      sent,
      left,
    });
  });

  test('a button in a row chooses only this row, and then the list is loaded again', async () => {
    let done = () => {};
    // The promise stays open until `done` is called, which keeps the action running during the
    // second click.
    const run = vi.fn((_: Card) => new Promise<void>(resolve => (done = resolve)));
    const { fixture, read, pick, chosen } = await register({ button: { label: 'Rights', run } });
    pick(0);
    const button = () => [...fixture.nativeElement.querySelectorAll('tbody button')][1] as HTMLElement;
    button().click();
    button().click();
    await fixture.whenStable();
    // The second click starts nothing, so there is one call. Row 0 was chosen before, but the
    // button acts on its own row and moves the choice there.
    expect([run.mock.calls, chosen()]).toEqual([[[cards[1]]], 1]);
    expect(fixture.componentInstance.picked()).toEqual([cards[1]]);
    done();
    await vi.waitFor(() => expect(chosen()).toBe(0));
    expect(read).toHaveBeenCalledTimes(2);
  });

  // Both ids are `undefined` and therefore equal, so comparing them alone would mark both rows.
  test('a click selects one row even if the rows have no ids', async () => {
    const { fixture, pick, chosen } = await register({ id: () => undefined });
    pick(1);
    await fixture.whenStable();
    expect(chosen()).toBe(1);
  });

  test('an action can keep the selection when the list is loaded again', async () => {
    const refresh = {
      label: 'Refresh',
      icon: 'arrow-clockwise',
      afterwards: 'keep choice' as const,
      run: async () => undefined,
    };
    const { pick, press, chosen, read } = await register({ actions: [refresh] });
    pick(1);
    await press('Refresh');
    // The second read brings new objects, yet card 2 is still chosen, because `afterwards` asks
    // for it.
    expect([read.mock.calls.length, chosen()]).toEqual([2, 1]);
  });

  test('prints what the grid shows, and says so where the browser allows no window', async () => {
    const { toast, press } = await register({ printTitle: 'Cards', exports: undefined, say: { blank: '----' } });
    // A browser that blocks the window returns `null` from `open`; the user is then told so.
    vi.spyOn(window, 'open').mockReturnValueOnce(null);
    await press('Print');
    expect(toast).toHaveBeenCalledWith(BLOCKED);
    const written = vi.fn<(html: string) => void>();
    const page = { document: { write: written, close: vi.fn() }, print: vi.fn() };
    vi.spyOn(window, 'open').mockReturnValue(page as unknown as Window);
    await press('Print');
    // The row of heads ends right after 'Number': the print has the one column of the grid.
    expect(written.mock.lastCall![0]).toContain(
      '<th><bdi>Number</bdi></th></tr></thead><tbody><tr><td><bdi>1</bdi></td>',
    );
  });

  test('hands its values to an export as stored, once for two taps', async () => {
    const { common, press } = await register();
    // A promise that does not settle keeps the first export running, so the second tap must be
    // ignored.
    const pdf = vi.spyOn(common, 'createPdf').mockReturnValue(new Promise(() => undefined));
    await press('PDF');
    await press('PDF');
    const rows = [
      ['1', ''],
      ['2', '86'],
    ];
    // The rows are passed twice, as the whole list and as what is shown. The empty imei stays an
    // empty string, with no placeholder in its place.
    expect(pdf.mock.calls).toEqual([[['Number', 'IMEI'], rows, rows, 'SIM cards', 'desktop', 'SIM cards']]);
  });
});
