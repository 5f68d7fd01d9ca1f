import type { GridRecord } from './columns';

type Cell = `c${number}`;

/** Higher than any figure; places can be added to it without a loss. */
const WORDS = 2 ** 52;

/** Figures within texts count by their size: "43:50" comes before "110:39". "en" has the Arabic letters in order, too. */
const words = new Intl.Collator('en', { numeric: true });
const isNegative = (text: string) => /^-\d/.test(text);

/** The collator takes a minus for punctuation: but "-110:39" is less than "-43:50", and both are less than "0:15". */
export function compare(one: string, other: string): number {
  if (isNegative(one) !== isNegative(other)) return isNegative(one) ? -1 : 1;
  return isNegative(one) ? words.compare(other, one) : words.compare(one, other);
}

/**
 * Puts a grid's records in order. To compare thousands of texts as words takes long: it is done once for a column, also
 * if newer records tell the same.
 */
export class GridOrder {
  /** Where each text of a column stands among the others. */
  private readonly places = new Map<Cell, ReadonlyMap<string, number>>();

  /** Does it for a column, if that has new texts. Between its steps the page may do something else. */
  *prepare(records: readonly GridRecord<unknown>[], cell: Cell): Generator<void, void> {
    const known = this.places.get(cell);
    if (records.every(({ [cell]: value }) => typeof value !== 'string' || known?.has(value))) return;
    yield;
    const texts = new Set(records.map(record => record[cell]).filter(value => typeof value === 'string'));
    yield;
    const sorted = [...texts].sort(); // by their signs, which is nearly the order of words
    yield;
    sorted.sort(compare);
    yield;
    this.places.set(cell, new Map(sorted.map((text, place) => [text, place])));
  }

  /** Sorts them in place by the first cell, where that is the same by the next one. */
  sort<Row>(records: GridRecord<Row>[], by: readonly { cell: Cell; order: number }[]) {
    for (const { cell, order } of by.toReversed()) {
      for (const _ of this.prepare(records, cell)); // what is left of it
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
