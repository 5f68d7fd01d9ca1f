import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChildren,
  effect,
  inject,
  Injector,
  input,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { barePlate } from '../../domain/fleet-list';
import { bareName, fullName, textOf } from '../../domain/text';
import { CommonService } from '../../services/common.service';
import { BLOCKED, printTable } from '../../services/export/print';
import { JustAdded } from '../../services/lists/just-added';
import { load } from '../../services/load';
import { newestOf } from '../../services/newest';
import { oneAtATime } from '../../services/one-at-a-time';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { whenBack, whenShownAgain } from '../../services/while-shown';
import { cellOf, type GridColumn, isFigure } from '../../shared-mod/data-grid/columns';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { OneStop, Stop } from '../../shared-mod/one-stop';
import { AnswerCards } from '../card-list/answer-cards';
import { CardOf } from '../card-list/card-list';
import { Icon } from '../icon/icon';
import type { Removal } from '../record-form/record-form';
import { DataTable } from '../table/table';
import { Search } from '../search/search';
import { type Afterwards, type Register, type RegisterAction, USUAL_TEXTS } from './register';
import { isPlate, RowCard } from './row-card';

/** More cards than this get a search field. */
const FEW = 10;
/** The question before a deletion names at most so many rows. */
const NAMED = 20;
/** The column with the button of each row. No record has a field of this name. */
const BUTTON = 'button in rows';

/** A list of records to read, change and export. An `<ng-template gridCell>` inside it draws the cells of a column. */
@Component({
  selector: 'app-register',
  imports: [AnswerCards, CardOf, DataTable, DigitsPipe, GridCell, Icon, OneStop, RowCard, Search, Stop, TextPipe],
  templateUrl: './register-view.html',
  styleUrl: './register-view.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RegisterView<Row extends object> {
  private readonly common = inject(CommonService);
  private readonly platform = inject(AppPlatform);
  private readonly injector = inject(Injector);
  private readonly texts = inject(Texts);

  readonly of = input.required<Register<Row>>();

  protected readonly cells = contentChildren(GridCell);
  private readonly table = viewChild<DataTable<Row>>(DataTable);
  protected readonly prints = computed(() => !!this.of().printTitle && !this.platform.native);
  protected readonly cards = computed(() => this.platform.phone && !!this.of().cards);
  /** Whether the list has buttons for what is chosen. */
  protected readonly chooses = computed(() => !this.cards() || this.of().select === 'many');
  protected readonly answer = load(() => this.of().read());
  private readonly newest = newestOf(this.answer);
  protected readonly search = signal('');
  private readonly rows = computed(() => this.answer().value ?? []);
  /** What the user has just added. It is in view and, for a moment, marked. */
  protected readonly added = new JustAdded<Row>(this.answer, row => this.of().id(row));
  protected readonly searched = computed(() => this.cards() && (this.rows().length > FEW || !!this.search()));
  /** The rows' names in the form that the search compares. */
  private readonly names = computed(() => this.rows().map(row => barePlate(this.nameOf(row))));
  /** The cards that a search leaves. Ticked ones stay in view: nobody deletes what a search hides. */
  protected readonly found = computed(() => {
    const rows = this.rows();
    const text = bareName(this.search());
    const ticked = this.of().select === 'many' ? untracked(this.chosen) : new Set();
    return text ? rows.filter((row, i) => this.names()[i].includes(text) || ticked.has(this.key(row))) : rows;
  });
  protected readonly say = computed(() => ({ ...USUAL_TEXTS, ...this.of().say }));
  private readonly chosen = signal<ReadonlySet<unknown>>(new Set());
  protected readonly columns = computed((): readonly GridColumn<Row>[] => {
    const { columns, button } = this.of();
    return button ? [...columns, { field: BUTTON, head: button.head ?? button.label, buttons: true }] : columns;
  });
  protected readonly facts = computed(() => {
    const { cards, columns } = this.of();
    return Array.isArray(cards) ? cards.flatMap(name => columns.find(({ field }) => field === name) ?? []) : columns;
  });
  protected readonly inRows = BUTTON;
  /** The chosen rows, on which the buttons act. A filter hides none of many, but may hide a single one. */
  readonly picked = computed(() => {
    if (!this.chosen().size) return [];
    const rows = this.of().select === 'many' ? this.rows() : this.shown();
    return rows.filter(row => this.isChosen(row));
  });
  /** Whether all cards that the search leaves are chosen. */
  protected readonly whole = computed(() => !!this.picked().length && this.picked().length === this.found().length);
  private readonly once = oneAtATime();

  constructor() {
    whenShownAgain(() => {
      // the user may have been away for an hour: "Delete" must not act on a row that was chosen before
      if (this.of().select !== 'many') this.chosen.set(new Set());
      this.added.forget();
      this.answer.again();
    });
    const readAnew = async () => {
      if (!this.chosen().size) this.answer.again();
    };
    whenBack(() => void this.once(readAnew)); // not while a form is open
    effect(() => {
      if (this.added.first()) untracked(() => this.show(this.added.rows()));
    });
  }

  private show(added: readonly Row[]) {
    if (this.of().picksAdded) this.pick(this.of().select === 'many' ? added : [added[0]]);
    if (!this.found().includes(added[0])) this.search.set('');
  }

  /** Reads the list again. */
  again() {
    this.answer.again();
  }
  /** Reads it again, and shows what a form beside it has just added. */
  showAdded() {
    void this.change(this.added.by(Promise.resolve(true)), 'keep choice');
  }

  /** What a choice remembers of a row: its id, which a newer answer has, too. A row without an id stands for itself. */
  private key = (row: Row) => this.of().id(row) || row;
  protected isChosen = (row: Row) => this.chosen().has(this.key(row));
  protected pick(rows: readonly Row[]) {
    this.chosen.set(new Set(rows.map(this.key)));
  }
  protected tick = (row: Row) =>
    this.pick(this.isChosen(row) ? this.picked().filter(other => other !== row) : [...this.picked(), row]);

  protected tickAll = () => this.pick(this.whole() ? [] : this.found());

  protected add = () => this.once(() => this.fill());
  protected open = (row: Row) =>
    this.once(async () => {
      const stored = await this.stored([row]);
      if (stored) await this.fill(stored[0]);
    });
  protected edit = () =>
    this.once(async () => {
      const rows = this.picked();
      const { formForMany } = this.of();
      if (!rows.length) return void this.common.presentToast(this.say().pickToEdit);
      if (rows.length > 1 && !formForMany) {
        this.chosen.set(new Set());
        return void this.common.presentToast(this.say().pickOne);
      }
      const stored = await this.stored(rows);
      if (stored) await (rows.length > 1 ? this.change(formForMany!(stored)) : this.fill(stored[0]));
    });
  protected press = (row: Row) =>
    this.once(async () => {
      const { run, afterwards } = this.of().button!;
      this.pick([row]);
      const stored = await this.stored([row]);
      if (stored) await this.change(run(stored[0]), afterwards);
    });
  protected act = ({ run, newest, afterwards }: RegisterAction<Row>) =>
    this.once(async () => {
      const rows = newest ? await this.stored(this.picked()) : this.picked();
      if (rows) await this.change(run(rows, this.rows()), afterwards);
    });

  /** These rows as the newest list has them. Null if it has not come, or has lost one: the user knows, or has left. */
  private async stored(rows: readonly Row[]): Promise<readonly Row[] | null> {
    const ids = rows.map(this.key);
    const now = await this.newest();
    if (!now) return null;
    const listed = new Set(now);
    const byId = new Map(now.map(row => [this.key(row), row]));
    const stored = rows.map((row, i) => (listed.has(row) || ids[i] === row ? row : byId.get(ids[i])));
    if (stored.every(row => !!row)) return stored;
    void this.common.presentToast(this.say().pickToEdit); // not "deleted": an edit can change the id
    return null;
  }

  private fill(row?: Row) {
    const { form, keepsChoice, remove } = this.of();
    const removal = row && remove && !this.chooses() ? this.removal([row], remove) : undefined;
    const closed = form!(row, removal);
    return this.change(row ? closed : this.added.by(closed), keepsChoice?.(row) ? 'keep choice' : 'read anew');
  }

  private async change(work: Promise<unknown>, afterwards: Afterwards = 'read anew') {
    this.added.forget();
    await work;
    if (afterwards === 'nothing') return;
    if (afterwards === 'read anew') this.chosen.set(new Set());
    this.answer.again();
  }

  protected remove = () =>
    this.once(async () => {
      const rows = this.picked();
      if (!rows.length) return void this.common.presentToast(this.say().pickToDelete);
      const { refuse, run, ...question } = this.removal(rows, this.of().remove!);
      const refusal = refuse();
      if (refusal) return void this.common.presentToast(refusal);
      if ((await this.common.ask({ ...question, buttons: ['Cancel', 'Ok'] })) !== 'Ok') return;
      const { done, tell } = await this.common.waitFor(run());
      if (tell) void this.common.presentToast(tell);
      // read again after a failure, too: the server may have deleted the rows although its answer was lost
      await this.change(Promise.resolve(), done ? 'read anew' : 'keep choice');
    });

  /** A row's name: the value in its first column, which is also the heading of its card. */
  private nameOf(row: Row) {
    const { field, value } = this.facts()[0];
    return String((value ? value(row) : (row as Record<string, unknown>)[field]) ?? '');
  }

  /** Names the rows in the question before a deletion: they may stand on another page of the table. */
  private namesOf(rows: readonly Row[]) {
    const { counted, list, n, splitNameArabic, t } = this.texts;
    const fields: readonly string[] = this.of().namedBy ?? [this.facts()[0].field];
    const columnOf = (field: string) => this.of().columns.find(column => column.field === field) ?? { field, head: '' };
    const columns = fields.map(columnOf);
    // digits as in the list, so that the two can be compared
    const written = (row: Row, column: GridColumn<Row>) => {
      const cell = cellOf(row, column, t);
      const name = splitNameArabic(textOf(cell));
      return isPlate(column) || (isFigure(cell) && !column.code) ? n(name) : name;
    };
    const names = rows.slice(0, NAMED).map(row => {
      const parts = columns.map(column => written(row, column)).filter(Boolean);
      return `\u2068${parts.join(' ') || splitNameArabic(this.nameOf(row))}\u2069`;
    });
    if (rows.length === 1) return names[0];
    return `${n(rows.length)} ${counted('rows', rows.length)}: ${list(names)}${rows.length > NAMED ? ' …' : ''}`;
  }

  private removal(rows: readonly Row[], { refuse, takes, send }: NonNullable<Register<Row>['remove']>) {
    const { sure, lost } = this.say();
    const word = (text: string) => (this.of().asksTranslated ? this.texts.t(text) : text);
    return {
      header: word(sure),
      subHeader: this.texts.t(takes?.(rows, this.rows())) || this.namesOf(rows),
      message: word(lost),
      refuse: () => refuse?.(rows),
      run: () => firstValueFrom(send(rows)),
    } satisfies Removal;
  }

  /** Waits for a list that is loading: a file would have no rows yet, or lack what was just saved. */
  private async hasRows() {
    const { state, value } = this.answer();
    return (!!value && state !== 'loading') || !!(await this.newest());
  }

  protected toPdf = () =>
    this.once(async () => {
      if (!(await this.hasRows())) return;
      const { heads, all, shown, title: usual } = this.exported();
      const title = this.of().pdfTitle ?? usual;
      await this.common.createPdf(heads, all, shown, title, this.platform.phone ? 'mobile' : 'desktop', title);
    });
  protected toExcel = () =>
    this.once(async () => {
      if (!(await this.hasRows())) return;
      const { heads, all, shown, title } = this.exported();
      const amounts = this.of().exports?.map(({ number }) => !!number);
      const { ExportExcelService } = await import('../../services/export/export-excel.service');
      await this.injector
        .get(ExportExcelService)
        .exportExcel({ title, headers: heads, amounts, data: all, data1: shown });
    });

  protected print() {
    const { columns, printTitle } = this.of();
    const { t } = this.texts;
    const heads = columns.map(({ head, asWritten }) => (asWritten ? head : t(head)));
    const blank = t(this.say().blank);
    const rows = this.shown().map(row => columns.map(column => fullName(textOf(cellOf(row, column, t))) || blank));
    if (!printTable(printTitle!, heads, rows)) void this.common.presentToast(BLOCKED);
  }

  /** The rows as they are searched or filtered, and sorted. */
  private shown = () => this.table()?.shown() ?? this.found();

  private exported() {
    const { exports = [], exportsAll, title } = this.of();
    const cells = (row: Row) => exports.map(({ value }) => value(row) ?? '');
    return {
      title,
      heads: exports.map(({ head }) => head),
      all: this.rows().map(cells),
      shown: exportsAll ? null : this.shown().map(cells),
    };
  }
}
