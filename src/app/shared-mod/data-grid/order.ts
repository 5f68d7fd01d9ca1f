import type { GridRecord } from './columns';

type Cell = `c${number}`;

/** Words come after all numbers: a word's rank is this plus its place. Up to 2 ** 53 such sums are exact. */
const WORDS = 2 ** 52;

/** Compares numbers in texts by size: "43:50" comes before "110:39". "en" has the Arabic letters in order, too. */
const words = new Intl.Collator('en', { numeric: true });
const isNegative = (text: string) => /^-\d/.test(text);

/** `Intl.Collator` ignores a minus. Here "-110:39" comes before "-43:50", and both before "0:15". */
export function compare(one: string, other: string): number {
  if (isNegative(one) !== isNegative(other)) return isNegative(one) ? -1 : 1;
  return isNegative(one) ? words.compare(other, one) : words.compare(one, other);
}

/**
 * Sorts a grid's records. Comparing thousands of words takes long, so each column's words are put in order once, and
 * again only when there are new ones.
 */
export class GridOrder {
  /** The place of each text among all texts of its column. */
  private readonly places = new Map<Cell, ReadonlyMap<string, number>>();

  /** Puts a column's texts in order, if there are new ones. For long lists, each step can run in a task of its own. */
  *prepare(records: readonly GridRecord<unknown>[], cell: Cell): Generator<void, void> {
    const known = this.places.get(cell);
    if (records.every(({ [cell]: value }) => typeof value !== 'string' || known?.has(value))) return;
    yield;
    const texts = new Set(records.map(record => record[cell]).filter(value => typeof value === 'string'));
    yield;
    const sorted = [...texts].sort(); // by character codes: then the slow collator has less to do
    yield;
    sorted.sort(compare);
    yield;
    this.places.set(cell, new Map(sorted.map((text, place) => [text, place])));
  }

  /** Sorts the records in place by the first cell, and those with equal cells by the next one. */
  sort<Row>(records: GridRecord<Row>[], by: readonly { cell: Cell; order: number }[]) {
    for (const { cell, order } of by.toReversed()) {
      for (const _ of this.prepare(records, cell)); // whatever the caller has not prepared yet
      const ranked = records.map(record => ({ record, rank: this.rank(cell, record[cell]) }));
      ranked.sort((a, b) => (a.rank === b.rank ? 0 : order * (a.rank - b.rank)));
      ranked.forEach(({ record }, i) => (records[i] = record));
    }
  }

  /** Empty cells come first, then figures, then words. */
  private rank(cell: Cell, value: string | number | null): number {
    if (value === null) return -Infinity;
    return typeof value === 'number' ? value : WORDS + this.places.get(cell)!.get(value)!;
  }
}
