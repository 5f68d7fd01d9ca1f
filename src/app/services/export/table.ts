import { fullName } from '../../domain/text';

/** A row as screens hold it: its cells in order, or a record whose keys follow the headers. */
export type TableRow = readonly unknown[] | Readonly<Record<string, unknown>>;

export interface Table {
  headers: string[];
  rows: unknown[][];
  /** Which columns hold amounts. A spreadsheet can add them up. */
  amounts?: boolean[];
}

/** A table as a screen gives it. */
export interface Source {
  headers: readonly string[];
  rows: readonly TableRow[];
  amounts?: readonly boolean[];
  /** The first column stands at the right end, for readers of Arabic. */
  mirrored?: boolean;
}

/** What is exported: the rows that the user's filter left, or all of them. */
export const chosenRows = (all: readonly TableRow[], filtered: readonly TableRow[] | null | undefined) =>
  filtered?.length ? filtered : all;

/** A name in two languages is written in both: a file has readers of either. Some lists hold "null" for nothing. */
function written(cell: unknown) {
  if (cell === 'null') return '--';
  return typeof cell === 'string' ? fullName(cell) : cell;
}

/** What an export writes. In a mirrored table, cells without a header stay behind the others. */
export function exportTable({ headers, rows: given, amounts, mirrored }: Source): Table {
  const rows = given.map(row => (Array.isArray(row) ? row : Object.values(row)).map(written));
  if (!mirrored) return { headers: [...headers], rows, amounts: amounts && [...amounts] };
  return {
    headers: headers.toReversed(),
    amounts: amounts?.toReversed(),
    rows: rows.map(cells => [
      ...Array.from(headers, (_, column) => cells[column]).reverse(),
      ...cells.slice(headers.length),
    ]),
  };
}
