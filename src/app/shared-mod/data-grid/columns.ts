export interface GridColumn<Row> {
  /** The row's field; also the column's name for its cell and for grouping. */
  field: string;
  /** Text key of the head. */
  head: string;
  /** The head stands as it is, in every language. */
  asWritten?: boolean;
  /** What stands in the cell, is sorted by, filtered by and exported, if not the field itself. */
  value?: (row: Row) => string | number | null | undefined;
  /** Figures: they stand at the end side and are compared as numbers. */
  number?: boolean;
  /** A telephone number, a licence: its digits stay as they came, in every language. */
  code?: boolean;
  /** A word of the server: it stands there, is sorted by and filtered by in the user's language. */
  word?: boolean;
  /** Holds no values, but buttons: there is nothing to sort, filter or group by. */
  buttons?: boolean;
}

/** A row as the kit's table sees it. Its fields are numbered, because the kit takes a point in a name for a path. */
export interface GridRecord<Row> {
  id: number;
  row: Row;
  [cell: `c${number}`]: string | number | null;
}

/** Of many rows a page shows few: a cell is worked out when somebody first looks at it. */
export function gridRecords<Row extends object>(
  rows: readonly Row[],
  columns: readonly GridColumn<Row>[],
  t: (word: string) => string = word => word,
): GridRecord<Row>[] {
  class Lazy {
    constructor(
      readonly row: Row,
      readonly id: number,
    ) {}
  }
  columns.forEach(({ field, value, number, word }, i) => {
    const known: GridRecord<Row>[`c${number}`][] = [];
    Object.defineProperty(Lazy.prototype, `c${i}`, {
      get(this: Lazy) {
        if (known[this.id] === undefined) {
          const cell = value ? value(this.row) : (this.row as Record<string, unknown>)[field];
          known[this.id] = number ? figure(cell) : word && text(cell) ? t(String(cell)) : text(cell);
        }
        return known[this.id];
      },
    });
  });
  return rows.map((row, id) => new Lazy(row, id) as GridRecord<Row>);
}

/**
 * Sorts them in place by the first cell, where that is the same by the next one. Empty cells come first. To compare
 * thousands of texts as words takes long; those that their signs have brought nearly into order need it a few times only.
 */
export function sortRecords<Row>(records: GridRecord<Row>[], by: readonly { cell: `c${number}`; order: number }[]) {
  for (const { cell, order } of by.toReversed()) {
    const found = records.map(record => ({ record, value: record[cell] }));
    for (const compare of [bySigns, asWords]) found.sort((a, b) => order * inOrder(a.value, b.value, compare));
    found.forEach(({ record }, i) => (records[i] = record));
  }
}
const bySigns = (a: string, b: string) => (a < b ? -1 : 1);
/** A browser compares much faster in a language that it is given; "en" also has the Arabic letters in their order. */
const asWords = (a: string, b: string) => a.localeCompare(b, 'en');

function inOrder(a: string | number | null, b: string | number | null, compare: typeof asWords): number {
  if (a === b) return 0;
  if (a === null || b === null) return a === null ? -1 : 1;
  return typeof a === 'number' && typeof b === 'number' ? a - b : compare(String(a), String(b));
}

const text = (cell: unknown) => (cell === null || cell === undefined || cell === '' ? null : String(cell));
/** What is no number stays as it came. */
const figure = (cell: unknown) => (text(cell) === null || isNaN(Number(cell)) ? text(cell) : Number(cell));

/** A figure or a time, which Arabic writes in its own digits. A name or a code stays as it is. */
export const isFigure = (cell: string | number | null) =>
  typeof cell === 'number' || /^\d+([:/. _#-]\d+)+$/.test(cell ?? '');
