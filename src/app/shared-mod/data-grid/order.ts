import type { Cell } from './columns';

/** A column to sort by: 1 begins with the smallest, -1 with the largest. */
export interface ColumnSort {
  field: string;
  order: 1 | -1;
}

/** More than a table's rows. A cell's place times this, plus the row's, is one exact number that sorts by both. */
const MANY = 2 ** 26;

/** Compares numbers in texts by size: "43:50" comes before "110:39". "en" has the Arabic letters in order, too. */
const words = new Intl.Collator('en', { numeric: true });
const isNegative = (text: string) => /^-\d/.test(text);

/** `Intl.Collator` ignores a minus. Here "-110:39" comes before "-43:50", and both before "0:15". */
export function compare(one: string, other: string): number {
  if (isNegative(one) !== isNegative(other)) return isNegative(one) ? -1 : 1;
  return isNegative(one) ? words.compare(other, one) : words.compare(one, other);
}

/**
 * Sorts a grid's rows. Comparing thousands of words takes long, so each column's cells are put in order once, and again
 * only when there are new ones. `nameOf` gives the part of a two-language name to sort by.
 */
export class GridOrder {
  /** The place of each cell among all different ones of its column, by the column's field. */
  private readonly places = new Map<string, ReadonlyMap<Cell, number>>();

  constructor(private readonly nameOf: (text: string) => string) {}

  /**
   * Puts all different cells of a column in order, if there are new ones. For long lists, each step can run in a task of
   * its own.
   */
  *prepare(field: string, cells: ReadonlySet<Cell>): Generator<void, void> {
    const known = this.places.get(field);
    const different = [...cells];
    if (known && different.every(cell => known.has(cell))) return;
    yield;
    const figures = Float64Array.from(different.filter(cell => typeof cell === 'number')).sort();
    const texts = different.flatMap(cell => (typeof cell === 'string' ? { cell, name: this.nameOf(cell) } : []));
    texts.sort((one, other) => (one.name < other.name ? -1 : +(one.name > other.name))); // then the slow collator has less to do
    yield;
    texts.sort((one, other) => compare(one.name, other.name));
    yield;
    const places = new Map<Cell, number>();
    for (const cell of [null, ...figures, ...texts.map(({ cell }) => cell)]) places.set(cell, places.size);
    this.places.set(field, places);
  }

  /** The rows in order of the first column, and those with equal cells in order of the next one. Empty cells are first. */
  sorted<Row>(
    rows: readonly Row[],
    by: readonly ColumnSort[],
    read: (row: Row, field: string) => Cell,
  ): readonly Row[] {
    return by.reduceRight((sorted, { field, order }) => {
      const cells = sorted.map(row => read(row, field));
      if (!cells.every(cell => this.places.get(field)?.has(cell))) for (const _ of this.prepare(field, new Set(cells))); // whatever the caller has not prepared yet
      const places = this.places.get(field)!;
      // numbers alone are sorted several times faster than rows
      const keys = new Float64Array(cells.length);
      cells.forEach((cell, at) => (keys[at] = order * places.get(cell)! * MANY + at));
      return Array.from(keys.sort(), key => sorted[((key % MANY) + MANY) % MANY]);
    }, rows);
  }
}
