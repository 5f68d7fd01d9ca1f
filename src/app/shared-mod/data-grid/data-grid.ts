import { CdkConnectedOverlay, type ConnectedPosition } from '@angular/cdk/overlay';
import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChildren,
  DestroyRef,
  Directive,
  effect,
  inject,
  Injector,
  input,
  linkedSignal,
  model,
  type OnChanges,
  PendingTasks,
  signal,
  type SimpleChanges,
  TemplateRef,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { FilterIcon } from 'primeng/icons/filter';
import { FilterFillIcon } from 'primeng/icons/filterfill';
import { TimesIcon } from 'primeng/icons/times';
import { Table, TableModule } from 'primeng/table';
import { textOf } from '../../domain/text';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { PrimeSetup } from '../prime-setup';
import { primeSteps } from '../prime-steps';
import { ColumnFilter, type Filter } from './column-filter';
import { type GridColumn, type GridRecord, gridRecords, isFigure } from './columns';
import { GridOrder } from './order';
import { Pager } from './pager';

/**
 * How a column's cells look: `<ng-template gridCell="plateNo" let-row>`. Of the buttons in a column, the Tab key stops at
 * one alone: `let-isStop="isStop"` tells which.
 */
@Directive({ selector: 'ng-template[gridCell]' })
export class GridCell {
  readonly gridCell = input.required<string>();
  readonly template = inject<TemplateRef<{ $implicit: unknown; isStop?: boolean }>>(TemplateRef);
}

/** A column, and the name of its cells in PrimeNG's records. */
interface Head<Row> {
  column: GridColumn<Row>;
  cell: `c${number}`;
}

/** Where a filter's dialog opens: below its button, in line with its start or, for the last columns, with its end. */
const BELOW = (['start', 'end'] as const).map((side): ConnectedPosition => ({
  originX: side,
  overlayX: side,
  originY: 'bottom',
  overlayY: 'top',
}));

/** A new list is drawn so many rows a task. */
const FEW = 5;
/** Longer lists are prepared for sorting in several tasks, so that the page does not freeze. */
const MANY = 2000;

/** What `inTurn` has to do before the first table is drawn. */
export const tableSteps = (injector: Injector) => primeSteps(injector, Table);

/**
 * A table with sorting, filters, pages and rows to select. With `groups`, columns can be dropped on its bar to group by
 * them. Its content is shown while it has no rows; `tools` stand at the start of the bar, `foot` below the rows.
 */
@Component({
  selector: 'app-data-grid',
  imports: [
    CdkConnectedOverlay,
    ColumnFilter,
    NgTemplateOutlet,
    Pager,
    TableModule,
    FilterIcon,
    FilterFillIcon,
    TimesIcon,
    TextPipe,
    DigitsPipe,
  ],
  templateUrl: './data-grid.html',
  styleUrls: ['../prime.scss', './data-grid.scss'],
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DataGrid<Row extends object> implements OnChanges {
  private readonly injector = inject(Injector);
  private readonly texts = inject(Texts);
  private readonly tasks = inject(PendingTasks);
  private readonly gone = inject(DestroyRef);

  readonly rows = input.required<readonly Row[]>();
  readonly columns = input.required<readonly GridColumn<Row>[]>();
  /** Rows a page; 0 shows all. */
  readonly page = input(15);
  readonly sizes = input([10, 15, 20, 50, 100]);
  /** Key of what an empty cell shows. */
  readonly blank = input('--');
  /** Has the bar on which columns are dropped. */
  readonly groups = input(false);
  /** The field it is grouped by. */
  readonly groupBy = model<string | null>(null);
  readonly select = input<'none' | 'one' | 'many'>('none');
  readonly picked = model<readonly Row[]>([]);
  /** Shows grey blocks in place of rows. */
  readonly loading = input(false);
  /** `gridCell` templates that a component around this table has got from its own user. */
  readonly cells = input<readonly GridCell[]>([]);

  private readonly own = contentChildren(GridCell);
  protected readonly cellOf = computed(
    () => new Map([...this.cells(), ...this.own()].map(cell => [cell.gridCell(), cell.template])),
  );
  private readonly table = viewChild.required(Table);
  /** The filters in force, by the names of the columns' cells. */
  protected readonly filters = signal<Readonly<Record<string, Filter>>>({});
  /** The column whose filter is being chosen, and its button. */
  protected readonly asked = signal<{ head: Head<Row>; button: HTMLElement } | null>(null);

  private readonly given = computed(() => {
    this.texts.lang(); // new records after a change of language: cells keep the words that they were first read with
    return gridRecords(this.rows(), this.columns(), this.texts.words);
  });
  /** PrimeNG sorts this list in place. With each change of the group it gets a new copy in the original order. */
  protected readonly records = computed(() => {
    this.groupBy();
    return [...this.given()];
  });
  protected readonly left = linkedSignal<readonly GridRecord<Row>[]>(() => this.records());
  private readonly hasRows = computed(() => this.rows().length > 0);
  /** The page's first row. A new group, or a list that was empty, begins on the first page. */
  protected readonly first = linkedSignal(() => {
    this.groupBy();
    this.hasRows();
    return 0;
  });
  protected readonly size = linkedSignal(() => this.page());
  /** How many rows of the page are drawn so far. They come a few a task: all at once would freeze the screen. */
  protected readonly drawn = linkedSignal(() => {
    this.hasRows();
    return 0;
  });
  /** Where the page begins. If a filter leaves fewer rows than that, it is the last page. */
  protected readonly start = computed(() => {
    const last = Math.ceil(this.left().length / (this.size() || 1)) - 1;
    return Math.max(0, Math.min(this.first(), last * this.size()));
  });

  private readonly all = computed(() => this.columns().map((column, i): Head<Row> => ({ column, cell: `c${i}` })));
  protected readonly valued = computed(() => this.columns().filter(({ buttons }) => !buttons));
  protected readonly group = computed(() => this.all().find(({ column }) => column.field === this.groupBy()));
  /** All columns but the one to group by, whose values head the groups. */
  protected readonly heads = computed(() => this.all().filter(head => head !== this.group()));
  protected readonly folded = signal<ReadonlySet<unknown>>(new Set());
  protected readonly counts = computed(() => {
    const cell = this.group()?.cell;
    const counts = new Map<unknown, number>();
    if (cell) for (const record of this.left()) counts.set(record[cell], (counts.get(record[cell]) ?? 0) + 1);
    return counts;
  });
  /** Whether all rows that the filters leave are selected. */
  protected readonly whole = computed(() => {
    const left = this.left();
    const picked = new Set(this.picked());
    return left.length > 0 && picked.size >= left.length && left.every(({ row }) => picked.has(row));
  });
  protected readonly chooses = computed(() => this.select() !== 'none');
  /** A plain table can't tell a screen reader which of its rows are selected. */
  protected readonly role = computed(() =>
    this.chooses() ? { table: { role: 'grid', 'aria-multiselectable': this.select() === 'many' } } : undefined,
  );
  /** The row that had the focus last, by its place in the list. */
  protected readonly reached = signal(0);
  /** The one row of the page that the Tab key stops at. */
  protected readonly stop = computed(() => {
    const start = this.start();
    const end = Math.min(start + (this.size() || Infinity), this.left().length);
    return this.reached() >= start && this.reached() < end ? this.reached() : start;
  });

  private readonly order = new GridOrder();
  /** The column last chosen to group by. A long list is prepared first, and the user may choose another meanwhile. */
  private chosen: string | null = null;

  constructor() {
    inject(PrimeSetup);
    afterNextRender(() => {
      const table = this.table();
      const sort = table.sort.bind(table);
      table.sort = async (press: { field: `c${number}` }) => {
        if (this.isLong()) await this.prepare(press.field);
        sort(press);
      };
    });
    effect(() => {
      if (this.hasRows() && this.drawn() < this.size()) this.next(() => this.drawn.update(rows => rows + FEW));
    });
  }

  private isLong = () => this.rows().length > MANY;
  /** Prepares a long list for sorting by a column, in several tasks. */
  private async prepare(cell: `c${number}`) {
    for (const _ of this.order.prepare(this.records(), cell)) await new Promise<void>(done => this.next(done));
  }

  /** Does something in a task of its own. */
  private next(work: () => void) {
    const done = this.tasks.add();
    setTimeout(() => {
      if (!this.gone.destroyed) work();
      done();
    });
  }

  /** With new rows or columns, PrimeNG's table filters again; `restoringFilter` keeps its page. */
  ngOnChanges({ rows, columns }: SimpleChanges<DataGrid<Row>>) {
    const given = rows ?? columns;
    if (!given || given.firstChange) return;
    const table = this.table();
    table.restoringFilter = table.hasFilter();
  }

  /** The rows as they are filtered and sorted. */
  shown = () => this.left().map(record => record.row);
  clearFilters() {
    this.narrow({});
  }

  protected readonly below = BELOW;
  protected readonly isFigure = isFigure;
  /** Tracks rows by their place, so that Angular reuses them for other records. New rows take several times as long. */
  protected readonly place = (place: number) => place;
  protected readonly title = ({ head, asWritten }: GridColumn<Row>) => (asWritten ? head : this.texts.t(head));
  /** Sorts in place of PrimeNG, which takes seconds for a grouped list of thousands. */
  protected sort(records: GridRecord<Row>[]) {
    const { sortField, sortOrder } = this.table();
    const by = [
      { cell: this.group()?.cell, order: 1 },
      { cell: sortField as `c${number}` | null | undefined, order: sortOrder },
    ];
    this.order.sort(
      records,
      by.flatMap(({ cell, order }) => (cell ? [{ cell, order }] : [])),
    );
  }
  protected ask(head: Head<Row>, press: Event) {
    press.stopPropagation(); // or the column's head would sort
    const button = press.currentTarget as HTMLElement;
    this.asked.update(asked => (asked ? null : { head, button }));
    // close the dialog when the table scrolls sideways: it would not move with its column
    button
      .closest('.p-datatable-table-container')!
      .addEventListener('scroll', () => this.asked.set(null), { once: true });
  }
  protected answered() {
    this.asked()?.button.focus();
    this.asked.set(null);
  }
  protected filter(cell: string, by?: Filter) {
    const { [cell]: _, ...others } = this.filters();
    this.narrow(by ? { ...others, [cell]: by } : others);
  }
  private narrow(filters: Readonly<Record<string, Filter>>) {
    this.filters.set(filters);
    this.table().filters = filters;
    this.table()._filter();
    // a selected row that the filter hides is let go: "Delete" must not act on a row that nobody sees
    const [row] = this.select() === 'one' ? this.picked() : [];
    if (row && !this.shown().includes(row)) this.picked.set([]);
  }
  /** Picks a row, or lets it go. What can be pressed within it does something else. */
  protected press(record: GridRecord<Row>, { target }: Event) {
    if (this.chooses() && !(target as Element).closest('a, button, input, summary')) this.toggle(record);
  }
  protected toggle({ row }: GridRecord<Row>) {
    const others = this.picked().filter(other => other !== row);
    if (others.length < this.picked().length) this.picked.set(others);
    else this.picked.set(this.select() === 'one' ? [row] : [...others, row]);
  }
  /** The keyboard goes from row to row, a group's head among them. */
  protected walk(event: KeyboardEvent) {
    const target = event.target as HTMLElement;
    const row = target.closest<HTMLElement>('tbody > tr');
    if (!row || !this.chooses()) return;
    const rows = row.parentElement!.children;
    const ways: Record<string, Element | null> = {
      ArrowDown: row.nextElementSibling,
      ArrowUp: row.previousElementSibling,
      Home: rows[0],
      End: rows[rows.length - 1],
    };
    const next = ways[event.key];
    if (next) (next.querySelector<HTMLElement>('[aria-expanded]') ?? (next as HTMLElement)).focus();
    else if (target === row && [' ', 'Enter'].includes(event.key)) row.click();
    else return;
    event.preventDefault();
  }
  /** Its first column tells a record from the others. A cell may hold a name in both languages, the row has it as sent. */
  protected nameOf(record: GridRecord<Row>) {
    const { n, splitNameArabic } = this.texts;
    const { column, cell } = this.all()[0];
    return n(
      splitNameArabic(textOf((record.row as Record<string, unknown>)[column.field]) || String(record[cell] ?? '')),
    );
  }
  protected fold(value: unknown) {
    this.folded.update(folded => {
      const next = new Set(folded);
      if (!next.delete(value)) next.add(value);
      return next;
    });
  }
  protected drop(event: DragEvent) {
    event.preventDefault();
    const field = event.dataTransfer?.getData('text') ?? '';
    if (this.valued().some(column => column.field === field)) void this.groupFor(field);
  }
  protected async groupFor(field: string | null) {
    this.chosen = field;
    const head = this.all().find(({ column }) => column.field === field);
    if (head && this.isLong()) await this.prepare(head.cell);
    if (this.chosen === field) this.groupBy.set(field);
  }
}
