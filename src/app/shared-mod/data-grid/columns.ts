export interface GridColumn<Row> {
  /**
   * The row's field; also the column's name for its cell, and for sorting, filters and groups. A misspelt one leaves the
   * column empty. The compiler does not find it, but `npm run dev` names it in the browser's console.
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
  /**
   * A word of the server: it is translated, and also sorted and filtered in the user's language. A function tells for
   * each row whether it has such a word, or a name.
   */
  word?: boolean | ((row: Row) => boolean);
  /** The column only has buttons, and can't be sorted, filtered or used for groups. */
  buttons?: boolean;
}

/** What a cell holds. Null if it is empty. A name in two languages is found by both, and sorted by the user's. */
export type Cell = string | number | null;

/** Whether a row has a word of the server in a column. */
export const hasWord = <Row>(row: Row, { word }: Pick<GridColumn<Row>, 'word'>) =>
  typeof word === 'function' ? word(row) : !!word;

/** What a row has in a column. Words of the server are translated with `t`. */
export function cellOf<Row extends object>(row: Row, column: GridColumn<Row>, t: (word: string) => string): Cell {
  const { field, value, number } = column;
  const sent = value ? value(row) : (row as Record<string, unknown>)[field];
  if (sent === null || sent === undefined || sent === '') return null;
  if (number && !isNaN(Number(sent))) return Number(sent);
  return hasWord(row, column) ? t(String(sent)) : String(sent);
}

/** A figure or a time, which Arabic writes in its own digits. A name or a code stays as it is. */
export const isFigure = (cell: Cell) => typeof cell === 'number' || /^-?\d+([:/. _#-]\d+)+$/.test(cell ?? '');
