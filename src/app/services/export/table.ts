import { fullName } from '../../domain/text';

/** A row as screens hold it: its cells in order, or a record whose keys follow the headers. */
export type Row = readonly unknown[] | Readonly<Record<string, unknown>>;

export interface Table {
  headers: string[];
  rows: unknown[][];
}

/** A name in two languages is written in both: a file has readers of either. */
const written = (cell: unknown) => (typeof cell === 'string' ? fullName(cell) : cell);

/**
 * What an export writes: the rows that the user's filter left, or all of them.
 * `mirrored` puts the first column at the right end, for readers of Arabic; cells without a header stay behind the others.
 */
export function exportTable(
  headers: readonly string[],
  all: readonly Row[],
  filtered: readonly Row[] | null | undefined,
  mirrored: boolean,
): Table {
  const rows = (filtered?.length ? filtered : all).map(row =>
    (Array.isArray(row) ? [...row] : Object.values(row)).map(written),
  );
  if (!mirrored) return { headers: [...headers], rows };
  return {
    headers: headers.toReversed(),
    rows: rows.map(cells => [
      ...Array.from(headers, (_, column) => cells[column]).reverse(),
      ...cells.slice(headers.length),
    ]),
  };
}
