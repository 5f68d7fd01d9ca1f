/*
 * Drives the data grid as a user would, with clicks, keys and the filter dialog, and compares the
 * rows that come out. The `grid` helper builds a grid and returns the actions and readings that
 * the tests share; each action waits until Angular is stable, so a result can be read right after
 * it. Most results are lists of `km`, which differs in each of the common rows and so tells them
 * apart. `isFigure` and `cellOf` are also tested alone, without a grid.
 */
import { TestBed } from '@angular/core/testing';
import { languageInitializer } from '../../../environments/environment';
import { cellOf, isFigure } from './columns';
import { DataGrid } from './data-grid';

/**
 * Two rows share a plate, for groups and ties, and one has no `km`. The amounts are texts on
 * purpose: compared as texts, '112' would come before '40' and '9.5'.
 */
const rows = [
  { 'Plate no. [A]': 'KHB 1207', km: '9.5' },
  { 'Plate no. [A]': 'RSD 4821', km: '112' },
  { 'Plate no. [A]': 'KHB 1207', km: null },
  { 'Plate no. [A]': 'LBA 7754', km: '40' },
];
type Row = (typeof rows)[0];

describe('the data grid', () => {
  async function grid(inputs: Record<string, unknown> = {}) {
    const fixture = TestBed.createComponent(DataGrid<Row>);
    const page: HTMLElement = fixture.nativeElement;
    document.body.append(page);
    fixture.componentRef.setInput('rows', rows);
    fixture.componentRef.setInput('columns', [
      { field: 'Plate no. [A]', head: 'Plate no' },
      { field: 'km', head: 'Odometer', number: true },
    ]);
    // Set last, so that a test can replace the rows and columns given above.
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    const press = async (button: HTMLElement) => {
      button.click();
      await fixture.whenStable();
    };
    // Finds a head by the name that is shown, such as 'Odometer', not by the column's field.
    const head = (name: string) => page.querySelector<HTMLElement>(`th[aria-label="${name}"]`)!;
    return {
      fixture,
      page,
      press,
      sort: (name: string) => press(head(name)),
      // The way is given as its option reads, such as 'Contains'. The controls are set without
      // input or change events, which is enough because the dialog reads them only on submit.
      filter: async (name: string, way: string, typed: string) => {
        await press(head(name).querySelector('button')!);
        const dialog = document.querySelector('app-column-filter')!;
        const ways = dialog.querySelector('select')!;
        ways.selectedIndex = [...ways.options].findIndex(({ text }) => text === way);
        dialog.querySelector('input')!.value = typed;
        await press(dialog.querySelector('[type=submit]')!);
      },
      // Counts the rows as they are drawn at that moment, so the same number can mean another row
      // after sorting or filtering.
      tick: (at: number) => press(page.querySelectorAll<HTMLElement>('tbody .tick')[at]),
      // Asks the component for its rows, while `drawn` below reads the table in the page, where
      // the heads of groups are rows too.
      shown: () => fixture.componentInstance.shown().map(row => row.km),
      /** What stands in the first column. */
      drawn: () => [...page.querySelectorAll('tbody tr')].map(row => row.querySelector('td bdi')!.textContent),
    };
  }

  it('hands out the rows as filtered and sorted, numbers by their size', async () => {
    const { filter, shown, sort } = await grid();
    await sort('Odometer');
    expect(shown()).toEqual([null, '9.5', '40', '112']);
    await sort('Odometer');
    expect(shown()).toEqual(['112', '40', '9.5', null]);
    // Small letters find 'KHB', and the descending order from the second press still holds for the
    // two rows left.
    await filter('Plate no', 'Contains', 'khb');
    expect(shown()).toEqual(['9.5', null]);
  });

  it("gives the list's own order back with the third press, also after another column", async () => {
    const { shown, sort } = await grid();
    // The third press on the plate must also drop the earlier order by odometer; otherwise the
    // result would be null, 9.5, 40, 112.
    for (const head of ['Odometer', 'Plate no', 'Plate no', 'Plate no']) await sort(head);
    expect(shown()).toEqual(rows.map(({ km }) => km));
  });

  it('finds a name by both languages, and sorts it by the one in use', async () => {
    // Each plate holds two names with '@,@' between them. The Arabic letters run against the Latin
    // ones, so the order shows which name was compared.
    const plates = ['KHB 1@,@ت', 'LBA 2@,@ب', 'RSD 3@,@أ'].map((plate, i) => ({ 'Plate no. [A]': plate, km: `${i}` }));
    const { filter, shown, sort } = await grid({ rows: plates });
    await sort('Plate no');
    expect(shown()).toEqual(['0', '1', '2']);
    languageInitializer.directory = 'rtl';
    expect(shown()).toEqual(['2', '1', '0']);
    // The direction is shared by all tests, so it is set back. The Arabic letter below must then
    // find its row although the Latin names are in use.
    languageInitializer.directory = 'ltr';
    await filter('Plate no', 'Starts with', 'ب');
    expect(shown()).toEqual(['1']);
  });

  it('leaves equal rows in the order of the column before', async () => {
    const { shown, sort } = await grid();
    await sort('Odometer');
    // Both 'KHB 1207' rows are equal here. They stay as null, 9.5 from the sort before, while the
    // list's own order would give 9.5, null.
    await sort('Plate no');
    expect(shown()).toEqual([null, '9.5', '40', '112']);
  });

  it('sorts hours by their size, however they are written', async () => {
    // As texts, '110:39' would come before '43:50', and '-120:05' has to be less than '-9:30'
    // although its digits are greater.
    const times = ['110:39', '-9:30', '43:50', '-120:05', '03:27'].map(km => ({ 'Plate no. [A]': '', km }));
    const { shown, sort } = await grid({ rows: times });
    await sort('Odometer');
    expect(shown()).toEqual(['-120:05', '-9:30', '03:27', '43:50', '110:39']);
  });

  // The digits read 4821 and 9.5. 'At least' 9.5 drops the row without an amount, while 'many'
  // gives no number, so no filter is set and all four rows stay.
  it.each([
    ['a text', 'Plate no', 'Ends with', ' ٤٨٢١', ['112']],
    ['an amount', 'Odometer', 'At least', '٩٫٥', ['9.5', '112', '40']],
    ['no amount', 'Odometer', 'Equals', 'many', ['9.5', '112', null, '40']],
  ])('is filtered by %s in Arabic digits', async (_, column, way, typed, left) => {
    const { filter, shown } = await grid();
    await filter(column, way, typed);
    expect(shown()).toEqual(left);
  });

  it('is one stop for the Tab key; the arrow keys move between rows, and Enter or the space bar selects one', async () => {
    const { fixture, page } = await grid({ select: 'many', page: 3 });
    const lines = [...page.querySelectorAll<HTMLElement>('tbody tr')];
    const press = async (key: string) => {
      // Goes to whatever has the focus, so each key continues from where the one before has led.
      document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
      await fixture.whenStable();
    };
    lines[0].focus();
    // From the first row: down to the second and select it, to the last and select it, then up and
    // deselect the second. That leaves the Tab stop on the second row and only the third selected.
    for (const key of ['ArrowDown', ' ', 'End', 'Enter', 'ArrowUp', 'Enter']) await press(key);
    expect(lines.map(line => [line.tabIndex, line.ariaSelected])).toEqual([
      [-1, 'false'],
      [0, 'false'],
      [-1, 'true'],
    ]);
    expect(lines[2].querySelector('input')!.ariaLabel).toBe('Select KHB 1207');
  });

  it('has one stop for all heads; the arrow keys lead to their filters, too, and Enter sorts', async () => {
    const { fixture, page, shown } = await grid();
    // Gathers every Tab stop in the head, so a list of one name also proves that there is no
    // other.
    const stops = () => [...page.querySelectorAll<HTMLElement>('thead [tabindex="0"]')].map(stop => stop.ariaLabel);
    expect(stops()).toEqual(['Plate no']);
    page.querySelector<HTMLElement>('th')!.focus();
    const press = async (key: string, keyCode: number) => {
      // A scripted event has a `keyCode` of 0 unless one is given, and the CDK's key managers go
      // by that code.
      document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, keyCode, bubbles: true }));
      await fixture.whenStable();
      return stops();
    };
    expect(await press('ArrowRight', 39)).toEqual(['Filter: Plate no']);
    expect(await press('ArrowRight', 39)).toEqual(['Odometer']);
    await press('Enter', 13);
    expect(shown()).toEqual([null, '9.5', '40', '112']);
    expect(page.querySelectorAll('th')[1].ariaSort).toBe('ascending');
  });

  it('deselects the chosen row if a filter hides it', async () => {
    const { filter, fixture } = await grid({ select: 'one', picked: [rows[1]] });
    await filter('Plate no', 'Contains', 'RSD');
    expect(fixture.componentInstance.picked()).toEqual([rows[1]]);
    // The chosen row has the plate 'RSD 4821', so the first filter keeps it and only this one
    // hides it.
    await filter('Plate no', 'Contains', 'KHB');
    expect(fixture.componentInstance.picked()).toEqual([]);
  });

  it('keeps ticked rows in view, and those that are ticked no more until the next filter', async () => {
    const { filter, shown, tick } = await grid({ select: 'many' });
    await tick(1);
    await filter('Plate no', 'Contains', 'khb');
    // 112 does not match 'khb' and is here only because it is ticked. It is still the second row
    // drawn, so the next `tick(1)` unticks it.
    expect(shown()).toEqual(['9.5', '112', null]);
    await tick(1);
    expect(shown()).toEqual(['9.5', '112', null]);
    await filter('Plate no', 'Contains', 'lba');
    expect(shown()).toEqual(['40']);
  });

  it.each(['rows', 'columns'] as const)('stays on its page when newer %s come, also under a filter', async name => {
    const { drawn, filter, fixture, page, press } = await grid({ page: 1 });
    await filter('Plate no', 'Starts with', 'khb');
    await press(page.querySelector('app-pager [aria-label="Next page"]')!);
    const status = () => page.querySelector('app-pager [role=status]')!.textContent!.trim();
    expect(status()).toBe('2 to 2 of 2');
    // A copy with the same content is a new array, so the input counts as changed although no row
    // differs.
    fixture.componentRef.setInput(name, [...fixture.componentInstance[name]()]);
    await fixture.whenStable();
    expect([status(), drawn()]).toEqual(['2 to 2 of 2', ['KHB 1207']]);
  });

  it('shows the next page from its top', async () => {
    const { page, press } = await grid({ page: 1 });
    const box = page.querySelector('.grid-box')!;
    // Without this the box would already be at the top, and the check below would prove nothing.
    box.scrollTop = 50;
    await press(page.querySelector('app-pager [aria-label="Next page"]')!);
    expect(box.scrollTop).toBe(0);
  });

  it('begins on its first page again after it had no rows', async () => {
    const { drawn, fixture, page, press } = await grid({ page: 2 });
    await press(page.querySelector('app-pager [aria-label="Next page"]')!);
    expect(drawn()).toEqual(['KHB 1207', 'LBA 7754']);
    // Waiting after the empty list matters: if both were set at once, the grid would never see
    // that it had no rows.
    for (const next of [[], [...rows]]) {
      fixture.componentRef.setInput('rows', next);
      await fixture.whenStable();
    }
    expect(drawn()).toEqual(['KHB 1207', 'RSD 4821']);
  });

  // A text needs digits on both sides of a separator to be a figure. The long code is digits
  // alone, so it stays as it is, like null and a name with a letter.
  it('writes figures and times in Arabic digits, and leaves names and codes alone', () =>
    expect(['2026-10-20 10:42', '-15:45', 'M1', '865259216494020', null].map(isFigure)).toEqual([
      true,
      true,
      false,
      false,
      false,
    ]));

  it('is filtered and sorted by the words that the user reads', () => {
    const column = { field: 'on', head: 'On Enter', word: true };
    const translate = (word: string) => (word === 'true' ? 'نعم' : word);
    // An empty cell stays null and is never given to the translator.
    expect([{ on: 'true' }, { on: null }].map(row => cellOf(row, column, translate))).toEqual(['نعم', null]);
  });

  it('sorts within its groups', async () => {
    const { shown, sort } = await grid({ groupBy: 'Plate no. [A]' });
    await sort('Odometer');
    await sort('Odometer');
    // Descending applies inside each group only: 9.5 comes before null under 'KHB 1207', while the
    // groups themselves still run from KHB to RSD.
    expect(shown()).toEqual(['9.5', null, '40', '112']);
  });

  it('sorts and groups thousands of rows too, in the order of words', async () => {
    const names = ['b', 'Ä', 'a 2', null, 'أحمد', 'B', 'باسم', 'a 1'];
    const many = Array.from({ length: 3000 }, (_, i) => ({ 'Plate no. [A]': names[i % names.length], km: String(i) }));
    // A set keeps the order in which names first appear, so 3000 rows shrink to the eight names in
    // their sorted order.
    const shown = ({ fixture }: Awaited<ReturnType<typeof grid>>) => [
      ...new Set(fixture.componentInstance.shown().map(row => row['Plate no. [A]'])),
    ];
    const sorted = await grid({ rows: many });
    await sorted.sort('Plate no');
    expect(shown(sorted)).toEqual([null, 'Ä', 'a 1', 'a 2', 'b', 'B', 'أحمد', 'باسم']);

    const grouped = await grid({ rows: many, groups: true });
    const choice = grouped.page.querySelector<HTMLSelectElement>('.groupbar select')!;
    choice.value = 'Plate no. [A]';
    // Setting a select's value by script sends no event, so the grid would not learn of the choice
    // without this.
    choice.dispatchEvent(new Event('change'));
    await grouped.fixture.whenStable();
    expect(shown(grouped)).toEqual(shown(sorted));
  });

  it('leaves the page to the user while it sorts thousands of rows', async () => {
    let read = 0;
    const many = Array.from({ length: 3000 }, (_, i) => ({ 'Plate no. [A]': `${i % 70}`, km: null }));
    const value = (row: Row) => {
      read++;
      return row['Plate no. [A]'];
    };
    const { fixture, page } = await grid({ rows: many, columns: [{ field: 'plate', head: 'Plate no', value }] });
    // Drawing the grid has read cells as well; only those read by the sort should count.
    read = 0;
    page.querySelector('th')!.click();
    await new Promise(resolve => setTimeout(resolve)); // the next task
    // The sort must have paused before half of the cells were read, so that other tasks get their
    // turn.
    expect(read).toBeLessThan(many.length / 2);
    await fixture.whenStable();
    // Of 3000 rows, 43 have the plate '0' (rows 0, 70, up to 2940). They come first and keep their
    // own order.
    expect(fixture.componentInstance.shown().slice(0, 43)).toEqual(many.filter((_, i) => i % 70 === 0));
  });

  it('fills its pages with other groups when one is folded, and keeps its head in view', async () => {
    const { drawn, page, press, sort } = await grid({ groupBy: 'Plate no. [A]', page: 2 });
    await sort('Odometer');
    const heads = () => [...page.querySelectorAll<HTMLElement>('tr.g button')];
    const names = () => heads().map(head => head.querySelector('bdi')!.textContent);
    await press(heads()[0]);
    // KHB had filled the page with its two rows. Folded, it leaves only its head, and LBA moves up
    // with its row. That row begins with '40', as the plate stands in the head.
    expect([names(), drawn()]).toEqual([
      ['KHB 1207', 'LBA 7754'],
      ['KHB 1207', 'LBA 7754', '40'],
    ]);
  });

  it('groups by a column whose name holds blanks and brackets', async () => {
    const { page } = await grid({ groupBy: 'Plate no. [A]' });
    const heads = [...page.querySelectorAll('tr.g')].map(row => row.textContent?.trim());
    // The 2 after the first plate is the number of rows in its group.
    expect(heads).toEqual([
      expect.stringMatching(/KHB 1207\s*2/),
      expect.stringMatching(/LBA/),
      expect.stringMatching(/RSD/),
    ]);
  });
});
