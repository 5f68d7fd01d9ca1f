/*
 * Checks which cells the predicate from `fits` keeps, by filtering short lists and comparing what
 * is left, in order. Text ways run on towns and two-language plates, size ways on amounts and
 * times.
 */
import type { Cell } from './columns';
import { type Filter, fits } from './filter';

describe('a column’s filter', () => {
  const left = (cells: readonly Cell[], way: Filter['way'], value: string | number) =>
    cells.filter(fits({ way, value }));

  const TOWNS = ['Ürgüp', 'Łódź', 'urgent', null];
  // A null cell is compared as an empty text, so of these ways just the two negated ones keep it.
  it.each([
    ['startsWith', 'URG', ['Ürgüp', 'urgent']],
    ['endsWith', 'odz', ['Łódź']],
    ['contains', 'gü', ['Ürgüp']],
    ['notContains', 'rg', ['Łódź', null]],
    ['equals', 'urgup', ['Ürgüp']],
    ['notEquals', 'urgup', ['Łódź', 'urgent', null]],
  ] as const)('finds texts whatever their accents and capitals: %s', (way, typed, found) =>
    expect(left(TOWNS, way, typed)).toEqual(found),
  );

  const PLATES = ['NSG 8091@,@ن س ق 8091', 'RSD 4821'];
  // The last entry is an index into PLATES. Negated ways must hold for both names: the Arabic one
  // alone drops the first plate.
  it.each([
    ['startsWith', 'ن س', 0],
    ['equals', 'nsg 8091', 0],
    ['equals', 'ن س ق ٨٠٩١', 0],
    ['notEquals', 'ن س ق ٨٠٩١', 1],
    ['notContains', 'nsg', 1],
    ['contains', 'nsg8091', 0],
    ['startsWith', 'نسق ٨٠', 0],
  ] as const)('finds a name by each of its languages, whatever its blanks: %s %s', (way, typed, found) =>
    expect(left(PLATES, way, typed)).toEqual([PLATES[found]]),
  );

  it('takes Arabic letters for one that people type for each other, but no others', () => {
    const names = ['أحمد', 'احمد', 'سؤال', 'سوال'];
    expect(left(names, 'contains', 'إح')).toEqual(['أحمد', 'احمد']);
    expect(left(names, 'contains', 'سؤ')).toEqual(['سؤال']);
  });

  const AMOUNTS = [9.5, 40, 112, 'many', null];
  // `notEquals` compares as text even for a number, so 'many' and null stay; the size ways pass
  // numbers alone.
  it.each([
    ['lt', 40, [9.5]],
    ['lte', 40, [9.5, 40]],
    ['gt', 40, [112]],
    ['gte', 40, [40, 112]],
    ['equals', 9.5, [9.5]],
    ['notEquals', 40, [9.5, 112, 'many', null]],
  ] as const)('compares amounts by size: %s', (way, typed, found) => expect(left(AMOUNTS, way, typed)).toEqual(found));

  it('compares times by size, not as texts', () => {
    const times = ['12:04:00:00', '2:10:00:00', 0, null];
    // 0 is read as '0', below 2 hours; null fits neither way.
    expect([left(times, 'gt', '2:10:00:00'), left(times, 'lte', '2:10:00:00')]).toEqual([
      ['12:04:00:00'],
      ['2:10:00:00', 0],
    ]);
  });
});
