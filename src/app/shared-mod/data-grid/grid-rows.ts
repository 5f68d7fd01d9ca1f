import { computed, DestroyRef, inject, PendingTasks, type Signal, signal, untracked } from '@angular/core';
import { task } from '../../services/tasks';
import { Texts } from '../../services/texts';
import { type Cell, cellOf, type GridColumn } from './columns';
import { type Filter, fits } from './filter';
import { type ColumnSort, GridOrder } from './order';

/** Longer lists are read so many rows a task before they are filtered or sorted, so that the page does not freeze. */
const MANY = 2000;

interface Given<Row> {
  rows: Signal<readonly Row[]>;
  columns: Signal<readonly GridColumn<Row>[]>;
  /** The field to group by. */
  groupBy: Signal<string | null>;
  /** Rows that no filter hides. */
  ticked: Signal<readonly Row[]>;
}

/** A grid's rows, filtered and in order. Columns are named by their fields. */
export class GridRows<Row extends object> {
  private readonly texts = inject(Texts);
  private readonly tasks = inject(PendingTasks);
  private readonly gone = inject(DestroyRef);
  /** It follows the language: a plate has letters of its own in Arabic. */
  private readonly order = computed(() => {
    this.texts.dir();
    return new GridOrder(this.texts.splitNameArabic);
  });
  /** Ends when the list is ready for the next choice of the user. */
  private ready = Promise.resolve();

  readonly filters = signal<ReadonlyMap<string, Filter>>(new Map());
  /** The column that was chosen last. Rows that are equal in it stay in the order of the one before. */
  readonly sorts = signal<readonly ColumnSort[]>([]);

  /** What has been read of each column. */
  private readonly known = computed(() => {
    this.given.rows();
    this.texts.lang(); // words of the server are read anew after a change of language
    return new Map(this.given.columns().map(column => [column.field, { column, cells: new Map<Row, Cell>() }]));
  });

  private readonly filtered = computed(() => {
    const rows = this.given.rows();
    const filters = [...this.filters()].filter(([field]) => this.known().has(field));
    if (!filters.length) return rows;
    const tests = filters.map(([field, filter]) => ({ field, isFit: fits(filter) }));
    // rows that are ticked later are in view already, and those that are ticked no more stay until the next filter
    const ticked = new Set(untracked(this.given.ticked));
    return rows.filter(row => ticked.has(row) || tests.every(({ field, isFit }) => isFit(this.cell(row, field))));
  });

  /** The rows that the filters leave, in order. */
  readonly left = computed(() => {
    const group = this.given.groupBy();
    const by: readonly ColumnSort[] = [...(group ? [{ field: group, order: 1 } as const] : []), ...this.sorts()];
    const known = by.filter(({ field }) => this.known().has(field));
    return this.order().sorted(this.filtered(), known, this.cell);
  });

  constructor(private readonly given: Given<Row>) {}

  /** What a row has in a column. It is read when it is first asked for, because only one page is drawn. */
  readonly cell = (row: Row, field: string): Cell => {
    const known = this.known().get(field);
    if (!known) return null;
    const cell = known.cells.get(row);
    if (cell !== undefined) return cell;
    const read = cellOf(row, known.column, this.texts.words);
    known.cells.set(row, read);
    return read;
  };

  /** Filters by a column, or shows again what its filter has hidden. */
  filter = (field: string, filter?: Filter) =>
    this.change(field, () =>
      this.filters.update(filters => {
        const others = [...filters].filter(([other]) => other !== field);
        return new Map(filter ? [...others, [field, filter]] : others);
      }),
    );

  /**
   * Sorts by a column; by the one that was chosen last, the other way round. The third time gives back the list's own
   * order.
   */
  sort = (field: string) =>
    this.change(field, () =>
      this.sorts.update(([last, ...others]) => {
        if (last?.field !== field) return [{ field, order: 1 }, ...(last ? [last] : [])];
        return last.order === 1 ? [{ field, order: -1 }, ...others] : [];
      }),
    );

  /**
   * Changes what is shown, once a long list is prepared. `left` is computed at once, so that the table is drawn in
   * another task.
   */
  async change(field: string, change: () => void) {
    if (this.given.rows().length > MANY) {
      const done = this.tasks.add();
      this.ready = this.ready.then(() => this.prepare(field)).finally(done);
      await this.ready;
      if (this.gone.destroyed) return;
    }
    change();
    this.left();
  }

  private async prepare(field: string) {
    const rows = this.given.rows();
    const cells = new Set<Cell>();
    for (let at = 0; at < rows.length; at += MANY) {
      await task();
      for (const row of rows.slice(at, at + MANY)) cells.add(this.cell(row, field));
    }
    for (const _ of this.order().prepare(field, cells)) await task();
  }
}
