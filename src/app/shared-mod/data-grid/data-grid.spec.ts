import { TestBed } from '@angular/core/testing';
import { Table } from 'primeng/table';
import { By } from '@angular/platform-browser';
import { gridRecords, isFigure } from './columns';
import { DataGrid } from './data-grid';

const rows = [
  { 'Plate no. [A]': 'KHB 1207', km: '9.5' },
  { 'Plate no. [A]': 'RSD 4821', km: '112' },
  { 'Plate no. [A]': 'KHB 1207', km: null },
  { 'Plate no. [A]': 'LBA 7754', km: '40' },
];

describe('the data grid', () => {
  async function grid(inputs: Record<string, unknown> = {}) {
    const fixture = TestBed.createComponent(DataGrid<(typeof rows)[0]>);
    fixture.componentRef.setInput('rows', rows);
    fixture.componentRef.setInput('columns', [
      { field: 'Plate no. [A]', head: 'Plate no' },
      { field: 'km', head: 'Odometer', number: true },
    ]);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    const table: Table = fixture.debugElement.query(By.directive(Table)).componentInstance;
    return { fixture, table, shown: () => fixture.componentInstance.shown().map(row => row.km) };
  }

  it('hands out the rows as filtered and sorted, numbers by their size', async () => {
    const { table, shown } = await grid();
    table.sort({ field: 'c1', originalEvent: {} });
    expect(shown()).toEqual([null, '9.5', '40', '112']);
    table.filters = { c0: [{ value: 'khb', matchMode: 'contains', operator: 'and' }] };
    table._filter();
    expect(shown()).toEqual([null, '9.5']);
  });

  it('sorts hours by their size, however they are written', async () => {
    const times = ['110:39', '-9:30', '43:50', '-120:05', '03:27'].map(km => ({ 'Plate no. [A]': '', km }));
    const { table, shown } = await grid({ rows: times });
    table.sort({ field: 'c1', originalEvent: {} });
    expect(shown()).toEqual(['-120:05', '-9:30', '03:27', '43:50', '110:39']);
  });

  it('filters durations by their size, not as texts', async () => {
    const times = ['12:04:00:00', '2:10:00:00', '0', null].map(km => ({ 'Plate no. [A]': '', km }));
    const { table, shown } = await grid({ rows: times });
    const left = (matchMode: string) => {
      table.filters = { c1: { matchMode, value: '2:10:00:00' } };
      table._filter();
      return shown();
    };
    expect([left('gt'), left('lte')]).toEqual([['12:04:00:00'], ['2:10:00:00', '0']]);
  });

  it.each([
    ['a text', 0, 'endsWith', ' ٤٨٢١', ['112']],
    ['an amount', 1, 'gte', '٩٫٥', ['9.5', '112', '40']],
    ['no amount', 1, 'equals', 'many', ['9.5', '112', null, '40']],
  ])('is filtered by %s in Arabic digits', async (_, column, way, typed, left) => {
    const { fixture, shown } = await grid();
    fixture.nativeElement.querySelectorAll('th .filter')[column].click();
    await fixture.whenStable();
    const filter = document.querySelector('app-column-filter')!;
    filter.querySelector('select')!.value = way;
    filter.querySelector('input')!.value = typed;
    filter.querySelector<HTMLElement>('[type=submit]')!.click();
    await fixture.whenStable();
    expect(shown()).toEqual(left);
  });

  it.each([
    ['startsWith', 'ن س', ['1']],
    ['equals', 'nsg 8091', ['1']],
    ['notEquals', 'ن س ق ٨٠٩١', ['2']],
  ])('finds a name by either of its languages: %s', async (matchMode, value, left) => {
    const names = ['NSG 8091@,@ن س ق 8091', 'RSD 4821'].map((name, i) => ({ 'Plate no. [A]': name, km: `${i + 1}` }));
    const { table, shown } = await grid({ rows: names });
    table.filters = { c0: { matchMode, value } };
    table._filter();
    expect(shown()).toEqual(left);
  });

  it('is one stop for the Tab key; the arrow keys move between rows, and Enter or the space bar selects one', async () => {
    const { fixture } = await grid({ select: 'many', page: 3 });
    const lines: HTMLElement[] = [...fixture.nativeElement.querySelectorAll('tbody tr')];
    const press = async (key: string) => {
      document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
      await fixture.whenStable();
    };
    lines[0].focus();
    for (const key of ['ArrowDown', ' ', 'End', 'Enter', 'ArrowUp', 'Enter']) await press(key);
    expect(lines.map(line => [line.tabIndex, line.ariaSelected])).toEqual([
      [-1, 'false'],
      [0, 'false'],
      [-1, 'true'],
    ]);
    expect(lines[2].querySelector('input')!.ariaLabel).toBe('Select KHB 1207');
  });

  it('deselects the chosen row if a filter hides it', async () => {
    const { fixture } = await grid({ select: 'one', picked: [rows[1]] });
    const filter = async (typed: string) => {
      fixture.nativeElement.querySelector('th .filter').click();
      await fixture.whenStable();
      const asked = document.querySelector('app-column-filter')!;
      asked.querySelector('input')!.value = typed;
      asked.querySelector<HTMLElement>('[type=submit]')!.click();
      await fixture.whenStable();
      return fixture.componentInstance.picked();
    };
    expect([await filter('RSD'), await filter('KHB')]).toEqual([[rows[1]], []]);
  });

  it('stays on its page when newer rows come, and begins anew after none', async () => {
    const { fixture, table } = await grid({ page: 2 });
    const given = async (next: typeof rows) => {
      fixture.componentRef.setInput('rows', next);
      await fixture.whenStable();
      return table.first;
    };
    table.onPageChange({ first: 2, rows: 2 });
    expect({
      rows: await given([...rows]),
      none: await given([]),
      rowsAgain: await given([...rows]),
    }).toEqual({
      rows: 2,
      none: 0,
      rowsAgain: 0,
    });
  });

  it.each(['rows', 'columns'] as const)('stays on its page when newer %s come under a filter', async name => {
    const { fixture, table } = await grid({ page: 1 });
    table.filters = { c0: { matchMode: 'startsWith', value: 'khb' } };
    table._filter();
    table.onPageChange({ first: 1, rows: 1 });
    fixture.componentRef.setInput(name, [...fixture.componentInstance[name]()]);
    await fixture.whenStable();
    expect(table.first).toBe(1);
  });

  it('writes figures and times in Arabic digits, and leaves names and codes alone', () =>
    expect(['2026-10-20 10:42', '-15:45', 'M1', '865259216494020', null].map(isFigure)).toEqual([
      true,
      true,
      false,
      false,
      false,
    ]));

  it('is filtered and sorted by the words that the user reads', () => {
    const columns = [{ field: 'on', head: 'On Enter', word: true }];
    const records = gridRecords([{ on: 'true' }, { on: null }], columns, word => (word === 'true' ? 'نعم' : word));
    expect(records.map(({ c0 }) => c0)).toEqual(['نعم', null]);
  });

  it('sorts within its groups', async () => {
    const { table, shown } = await grid({ groupBy: 'Plate no. [A]' });
    table.sort({ field: 'c1', originalEvent: {} });
    table.sort({ field: 'c1', originalEvent: {} });
    expect(shown()).toEqual(['9.5', null, '40', '112']);
  });

  it('sorts and groups thousands of rows too, in the order of words', async () => {
    const names = ['b', 'Ä', 'a 2', null, 'أحمد', 'B', 'باسم', 'a 1'];
    const many = Array.from({ length: 3000 }, (_, i) => ({ 'Plate no. [A]': names[i % names.length], km: String(i) }));
    const shown = ({ componentInstance }: Awaited<ReturnType<typeof grid>>['fixture']) => [
      ...new Set(componentInstance.shown().map(row => row['Plate no. [A]'])),
    ];
    const { fixture, table } = await grid({ rows: many });
    table.sort({ field: 'c0', originalEvent: {} });
    await fixture.whenStable();
    expect(shown(fixture)).toEqual([null, 'Ä', 'a 1', 'a 2', 'b', 'B', 'أحمد', 'باسم']);

    const { fixture: grouped } = await grid({ rows: many, groups: true });
    const choice: HTMLSelectElement = grouped.nativeElement.querySelector('.groupbar select');
    choice.value = 'Plate no. [A]';
    choice.dispatchEvent(new Event('change'));
    await grouped.whenStable();
    expect(shown(grouped)).toEqual(shown(fixture));
  });

  it('groups by a column whose name holds blanks and brackets', async () => {
    const { fixture } = await grid({ groupBy: 'Plate no. [A]' });
    const heads = [...fixture.nativeElement.querySelectorAll('tr.g')].map((row: Element) => row.textContent?.trim());
    expect(heads).toEqual([
      expect.stringMatching(/KHB 1207\s*2/),
      expect.stringMatching(/LBA/),
      expect.stringMatching(/RSD/),
    ]);
  });
});
