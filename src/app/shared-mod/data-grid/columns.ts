export interface GridColumn<Row> {
  /**
   * The row's field; also the column's name for its cell and for grouping. A misspelt one is no type error, but leaves
   * the column empty.
   */
  field: string;
  /** The text key of the column's head. */
  head: string;
  /** The head is the same in every language. */
  asWritten?: boolean;
  /** The value of a cell, if it is not the field itself. Sorting, filters and exports use it, too. */
  value?: (row: Row) => string | number | null | undefined;
  /** Numbers: they are aligned at the end, and compared by their size. */
  number?: boolean;
  /** A code such as a telephone number: its digits are not translated. */
  code?: boolean;
  /** A word of the server: it is translated, and also sorted and filtered in the user's language. */
  word?: boolean;
  /** The column only has buttons, and can't be sorted, filtered or used for groups. */
  buttons?: boolean;
}

/** A row as PrimeNG's table sees it. Its fields are numbered, because PrimeNG takes a point in a name for a path. */
export interface GridRecord<Row> {
  id: number;
  row: Row;
  [cell: `c${number}`]: string | number | null;
}

/** Makes the records for PrimeNG's table. A cell is computed when it is first read, because only one page is drawn. */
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

const text = (cell: unknown) => (cell === null || cell === undefined || cell === '' ? null : String(cell));
/** The cell as a number, if it is one. */
const figure = (cell: unknown) => (text(cell) === null || isNaN(Number(cell)) ? text(cell) : Number(cell));

/** A figure or a time, which Arabic writes in its own digits. A name or a code stays as it is. */
export const isFigure = (cell: string | number | null) =>
  typeof cell === 'number' || /^-?\d+([:/. _#-]\d+)+$/.test(cell ?? '');
