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
  type ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  model,
  PendingTasks,
  signal,
  TemplateRef,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { fullName, textOf } from '../../domain/text';
import { task } from '../../services/tasks';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { entryAt } from '../list-keys';
import { OneStop, Stop } from '../one-stop';
import { ScrolledAway } from '../scrolled-away';
import { ColumnFilter } from './column-filter';
import { type Cell, type GridColumn, isFigure } from './columns';
import { type Filter, FILTER_WAYS } from './filter';
import { GridRows } from './grid-rows';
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

/** Where a filter's dialog opens: below its button, in line with its start or, for the last columns, with its end. */
const BELOW = (['start', 'end'] as const).map((side): ConnectedPosition => ({
  originX: side,
  overlayX: side,
  originY: 'bottom',
  overlayY: 'top',
}));

/** What stands beside a head: two arrows or, if the table is sorted by this column, one arrow and lines. */
const ARROWS = {
  none: 'M3.4 13.3V.9M1.1 3 3.4.7 5.7 3M10.6.7v12.4m-2.3-2.1 2.3 2.3 2.3-2.3',
  ascending: 'M3.2 13.3V.9M.9 3 3.2.7 5.5 3m1.7 2.2h.5M7.2 7.9h2.3M7.2 10.6h4.1M7.2 13.3h5.9',
  descending: 'M3.2.7v12.4M.9 11l2.3 2.3L5.5 11M7.2.7h5.9M7.2 3.4h4.1M7.2 6.1h2.3M7.2 8.8h.5',
};

/** A new list is drawn so many rows a task. */
const FEW = 5;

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
    OneStop,
    Pager,
    ScrolledAway,
    Stop,
    TextPipe,
    DigitsPipe,
  ],
  templateUrl: './data-grid.html',
  styleUrl: './data-grid.scss',
  host: { '(keydown)': 'walk($event)' },
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DataGrid<Row extends object> {
  private readonly texts = inject(Texts);
  private readonly tasks = inject(PendingTasks);
  private readonly gone = inject(DestroyRef);
  private readonly injector = inject(Injector);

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
  /** With `many`, no filter hides a row that is selected. */
  readonly select = input<'none' | 'one' | 'many'>('none');
  readonly picked = model<readonly Row[]>([]);
  /**
   * Rows that the user has just added. They are marked for a moment, and the first one comes into view: the table turns
   * to its page, and clears the filters if they hide it.
   */
  readonly added = input<readonly Row[]>([]);
  /** Shows grey blocks in place of rows, and ends the filters. */
  readonly loading = input(false);
  /** `gridCell` templates that a component around this table has got from its own user. */
  readonly cells = input<readonly GridCell[]>([]);

  private readonly own = contentChildren(GridCell);
  protected readonly lookOf = computed(
    () => new Map([...this.cells(), ...this.own()].map(cell => [cell.gridCell(), cell.template])),
  );
  /** The part that scrolls. */
  private readonly box = viewChild.required<ElementRef<HTMLElement>>('box');

  protected readonly valued = computed(() => this.columns().filter(({ buttons }) => !buttons));
  protected readonly group = computed(() => this.columns().find(({ field }) => field === this.groupBy()));
  /** All columns but the one to group by, whose values head the groups. */
  protected readonly heads = computed(() => this.columns().filter(column => column !== this.group()));

  protected readonly list = new GridRows<Row>({
    rows: this.rows,
    columns: this.columns,
    groupBy: this.groupBy,
    ticked: computed(() => (this.select() === 'many' ? this.picked() : [])),
  });
  /** The rows as they are filtered and sorted. */
  readonly shown = this.list.left;
  /** The column whose filter is being chosen, and its button. */
  protected readonly asked = signal<{ column: GridColumn<Row>; button: HTMLElement } | null>(null);

  private readonly hasRows = computed(() => this.rows().length > 0);
  /** The page's first row. A new group, or a list that was empty, begins on the first page. */
  protected readonly first = linkedSignal(() => {
    this.groupBy();
    this.hasRows();
    return 0;
  });
  protected readonly size = linkedSignal(() => this.page());
  /** How many rows of the page are drawn so far. They come a few a task: all at once would freeze the screen. */
  private readonly drawn = linkedSignal(() => {
    this.hasRows();
    return 0;
  });
  protected readonly folded = signal<ReadonlySet<Cell>>(new Set());
  /** What the pages are made of: the rows, but of a folded group only the first one, which stands for its head. */
  protected readonly lines = computed(() => {
    const group = this.group();
    if (!group || !this.folded().size) return this.shown();
    return this.shown().filter((row, i, rows) => !this.folded().has(this.groupOf(row)) || this.isFirst(row, i, rows));
  });
  /** Where the page begins. If there are fewer lines than that, it is the last page. */
  protected readonly start = computed(() => {
    const last = Math.ceil(this.lines().length / (this.size() || 1)) - 1;
    return Math.max(0, Math.min(this.first(), last * this.size()));
  });
  /** The lines of the page. */
  protected readonly inView = computed(() => {
    const rows = this.size() ? Math.min(this.drawn(), this.size()) : Infinity;
    return this.lines().slice(this.start(), this.start() + rows);
  });

  /** How many rows each group has. */
  protected readonly counts = computed(() => {
    const counts = new Map<Cell, number>();
    const group = this.group();
    if (!group) return counts;
    for (const row of this.shown()) {
      const value = this.list.cell(row, group.field);
      counts.set(value, (counts.get(value) ?? 0) + 1);
    }
    return counts;
  });

  protected readonly chosen = computed(() => new Set(this.picked()));
  /** Whether all rows that the filters leave are selected. */
  protected readonly whole = computed(() => {
    const shown = this.shown();
    const chosen = this.chosen();
    return shown.length > 0 && chosen.size >= shown.length && shown.every(row => chosen.has(row));
  });
  protected readonly newRows = computed(() => new Set(this.added()));
  protected readonly chooses = computed(() => this.select() !== 'none');
  /** The row that had the focus last, by its place in the list. */
  protected readonly reached = signal(0);
  /** The one row of the page that the Tab key stops at. */
  protected readonly stop = computed(() => {
    const start = this.start();
    const end = Math.min(start + (this.size() || Infinity), this.lines().length);
    return this.reached() >= start && this.reached() < end ? this.reached() : start;
  });

  constructor() {
    const draw = async () => {
      await task();
      if (!this.gone.destroyed) this.drawn.update(rows => rows + FEW);
    };
    effect(() => {
      if (this.hasRows() && this.drawn() < this.size()) void this.tasks.run(draw);
    });
    // a filter's dialog would not move with its column when the table scrolls sideways
    afterNextRender(() => this.box().nativeElement.addEventListener('scroll', () => this.asked.set(null)));
    effect(() => {
      // a filter could hide what comes; order and groups stay
      if (this.loading()) this.list.filters.set(new Map());
    });
    const hasNew = computed(() => this.added().length > 0); // the rows come anew with each answer
    effect(() => {
      if (hasNew()) untracked(() => this.goTo(this.added()[0]));
    });
  }

  clearFilters() {
    this.list.filters.set(new Map());
    this.turn(0);
  }

  protected readonly below = BELOW;
  protected readonly arrows = ARROWS;
  protected readonly title = ({ head, asWritten }: GridColumn<Row>) => (asWritten ? head : this.texts.t(head));
  /** What a screen reader calls the button of a column's filter: "Filter: Speed", then "Filter: Speed: More than 80". */
  protected filterName(column: GridColumn<Row>) {
    const { n, t } = this.texts;
    const by = this.list.filters().get(column.field);
    const name = `${t('Filter')}: ${this.title(column)}`;
    return by ? `${name}: ${t(FILTER_WAYS[by.way])} ${n(by.value)}` : name;
  }
  /** A cell's text in the user's language. */
  protected written(cell: Cell, { code }: GridColumn<Row>) {
    if (cell === null) return this.texts.t(this.blank());
    const text = !code && isFigure(cell) ? this.texts.n(cell) : cell;
    return typeof text === 'string' ? fullName(text) : text;
  }

  /** Which way the table is sorted by a column. */
  protected sortOf({ field }: GridColumn<Row>) {
    const [last] = this.list.sorts();
    if (last?.field !== field) return 'none';
    return last.order === 1 ? 'ascending' : 'descending';
  }
  protected async sort({ field }: GridColumn<Row>) {
    await this.list.sort(field);
    this.turn(0);
  }
  /** Sorts by the column whose head has the focus. Keys on its filter's button come here, too. */
  protected sortByKey(column: GridColumn<Row>, event: Event) {
    if (event.target !== event.currentTarget) return;
    event.preventDefault();
    void this.sort(column);
  }

  protected ask(column: GridColumn<Row>, press: Event) {
    press.stopPropagation(); // or the column's head would sort
    const button = press.currentTarget as HTMLElement;
    this.asked.update(asked => (asked ? null : { column, button }));
  }
  protected answered() {
    this.asked()?.button.focus();
    this.asked.set(null);
  }
  protected async filter({ field }: GridColumn<Row>, by?: Filter) {
    await this.list.filter(field, by);
    this.turn(0);
    // a selected row that the filter hides is let go: "Delete" must not act on a row that nobody sees
    const [row] = this.select() === 'one' ? this.picked() : [];
    if (row && !this.shown().includes(row)) this.picked.set([]);
  }
  private goTo(row: Row) {
    if (!this.shown().includes(row)) this.list.filters.set(new Map());
    const group = this.group();
    if (group && this.folded().has(this.list.cell(row, group.field))) this.fold(this.list.cell(row, group.field));
    const place = this.lines().indexOf(row);
    this.first.set(this.pageOf(place));
    this.reached.set(place);
    const drawn = () => this.box().nativeElement.querySelector('.is-new');
    afterNextRender({ read: () => drawn()?.scrollIntoView({ block: 'center' }) }, { injector: this.injector });
  }
  /** Where the page with this line begins. */
  private pageOf = (place: number) => place - (place % (this.size() || Infinity));
  /** Shows a page from its top. */
  protected turn(first: number) {
    this.first.set(first);
    this.box().nativeElement.scrollTop = 0;
  }

  /** Picks a row, or lets it go. What can be pressed within it does something else. */
  protected press(row: Row, { target }: Event) {
    if (this.chooses() && !(target as Element).closest('a, button, input, summary')) this.toggle(row);
  }
  protected toggle(row: Row) {
    const others = this.picked().filter(other => other !== row);
    if (others.length < this.picked().length) this.picked.set(others);
    else this.picked.set(this.select() === 'one' ? [row] : [...others, row]);
  }
  /** The keyboard goes from row to row, a group's head among them. */
  protected walk(event: KeyboardEvent) {
    const target = event.target as HTMLElement;
    const row = target.closest<HTMLElement>('tbody > tr');
    if (!row || !this.chooses()) return;
    const rows = [...row.parentElement!.children] as HTMLElement[];
    const seen = this.box().nativeElement.clientHeight / row.offsetHeight - 1; // the heads stay above the rows
    const place = entryAt(event, { here: rows.indexOf(row), count: rows.length, seen });
    if (place !== undefined) (rows[place].querySelector<HTMLElement>('[aria-expanded]') ?? rows[place]).focus();
    else if (target === row && [' ', 'Enter'].includes(event.key)) row.click();
    else return;
    event.preventDefault();
  }
  /** Its first column tells a row from the others. A cell may hold a name in both languages, the row has it as sent. */
  protected nameOf(row: Row) {
    const { n, splitNameArabic } = this.texts;
    const { field } = this.columns()[0];
    return n(
      splitNameArabic(textOf((row as Record<string, unknown>)[field]) || String(this.list.cell(row, field) ?? '')),
    );
  }

  /** The value that heads a row's group. */
  protected groupOf = (row: Row) => this.list.cell(row, this.group()!.field);
  /** Whether a row is the first one of its group. */
  protected isFirst = (row: Row, place: number, rows: readonly Row[]) =>
    !place || this.groupOf(row) !== this.groupOf(rows[place - 1]);

  protected fold(value: Cell) {
    this.folded.update(folded => {
      const next = new Set(folded);
      if (!next.delete(value)) next.add(value);
      return next;
    });
    const place = this.lines().findIndex(row => this.groupOf(row) === value);
    if (place < this.start()) this.follow(place);
  }
  /** The head of a group that began on an earlier page stands there once it is folded: the page and the focus follow. */
  private follow(place: number) {
    this.first.set(this.pageOf(place));
    const heads = this.lines()
      .slice(this.start(), place + 1)
      .filter(this.isFirst).length;
    const drawn = () => this.box().nativeElement.querySelectorAll<HTMLElement>('.g button')[heads - 1];
    afterNextRender({ read: () => drawn()?.focus() }, { injector: this.injector });
  }
  protected drop(event: DragEvent) {
    event.preventDefault();
    const field = event.dataTransfer?.getData('text') ?? '';
    if (this.valued().some(column => column.field === field)) void this.groupFor(field);
  }
  protected async groupFor(field: string | null) {
    if (field) await this.list.change(field, () => this.groupBy.set(field));
    else this.groupBy.set(null);
    this.turn(0);
  }
}
