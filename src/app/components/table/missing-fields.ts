import type { GridColumn } from '../../shared-mod/data-grid/columns';

/**
 * Says which columns must stay empty because no row has their field: its name may be misspelt. Columns in `drawn` have
 * a template of their own. Undefined if all is well.
 */
export function missingFields<Row extends object>(
  rows: readonly Row[],
  columns: readonly GridColumn<Row>[],
  drawn: readonly string[],
): string | undefined {
  if (!rows.length) return undefined;
  const missing = columns.filter(
    ({ field, value, buttons }) => !value && !buttons && !drawn.includes(field) && !rows.some(row => field in row),
  );
  if (!missing.length) return undefined;
  const columnNames = missing.map(({ field, head }) => `"${field}" (column "${head}")`);
  const known = new Set(rows.flatMap(row => Object.keys(row)));
  return `No row has the field ${columnNames.join(', ')}. The rows have: ${[...known].join(', ')}.`;
}

/** The components around an element, from the outermost one: "app-stocks app-frame". */
export function componentsAround(element: Element) {
  const names: string[] = [];
  for (let at = element.parentElement; at; at = at.parentElement)
    if (at.localName.startsWith('app-')) names.unshift(at.localName);
  return names.join(' ');
}
