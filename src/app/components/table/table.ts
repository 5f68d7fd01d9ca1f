import { LiveAnnouncer } from '@angular/cdk/a11y';
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChildren,
  ElementRef,
  inject,
  input,
  isDevMode,
  model,
  output,
  viewChild,
} from '@angular/core';
import type { Load } from '../../services/load';
import { TextPipe, Texts } from '../../services/texts';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { DataGrid, GridCell } from '../../shared-mod/data-grid/data-grid';
import { Blank } from '../answer/blank';
import { Late } from '../answer/late';
import { componentsAround, missingFields } from './missing-fields';

/**
 * A server's answer as a table, with the right message while it loads, is empty, has failed, or a filter hides all
 * rows.
 */
@Component({
  selector: 'app-answer-table',
  imports: [DataGrid, Blank, Late, TextPipe],
  template: `
    <app-data-grid
      class="card"
      [rows]="rows()"
      [columns]="columns()"
      [cells]="looks()"
      [loading]="answer().state === 'loading' && !answer().value"
      [sizes]="sizes()"
      [blank]="blank()"
      [groups]="groups()"
      [select]="select()"
      [(picked)]="picked"
      [added]="added()"
    >
      <ng-content select="[tools]" ngProjectAs="[tools]" />
      @if (rows().length) {
        <div class="none">
          <b>{{ 'No row matches the filters' | t }}</b>
          <button type="button" class="btn btn--s" (click)="grid()!.clearFilters()">{{ 'Clear filters' | t }}</button>
        </div>
      } @else {
        <app-blank [answer]="answer()" [empty]="empty()" [why]="why()" (again)="again.emit()" />
      }
      <app-late foot [answer]="answer()" says="Not updated since" (again)="again.emit()" />
    </app-data-grid>
  `,
  host: { class: 'fills' },
  styles: `
    app-late:not(:empty) {
      padding: 10px 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DataTable<Row extends object> {
  private readonly texts = inject(Texts);

  readonly answer = input.required<Load<readonly Row[]>>();
  readonly columns = input.required<readonly GridColumn<Row>[]>();
  readonly sizes = input([10, 15, 20, 50, 100]);
  /** The text key for empty cells. */
  readonly blank = input('--');
  /** Templates for cells, if the component around this one has got them from its own user. */
  readonly cells = input<readonly GridCell[]>([]);
  readonly groups = input(false);
  readonly select = input<'none' | 'one' | 'many'>('none');
  readonly picked = model<readonly Row[]>([]);
  /** Rows that the user has just added. The first one comes into view. */
  readonly added = input<readonly Row[]>([]);
  readonly empty = input('No data available');
  readonly why = input<string>();
  readonly again = output();

  private readonly own = contentChildren(GridCell);
  protected readonly looks = computed(() => [...this.cells(), ...this.own()]);
  protected readonly grid = viewChild<DataGrid<Row>>(DataGrid);
  protected readonly rows = computed(() => this.answer().value ?? []);

  /** What a screen reader says when the rows have loaded or were filtered. */
  private readonly said = computed(() => {
    const { t, n, counted } = this.texts;
    const all = this.rows().length;
    if (!this.grid()) return '';
    if (!all) return this.answer().state === 'ready' ? t(this.empty()) : '';
    const left = this.shown().length;
    return `${left === all ? '' : `${n(left)} ${t('of')} `}${n(all)} ${counted('rows', all)}`;
  });

  /** For developers: the compiler does not find a misspelt field. */
  private readonly fault = computed(() => {
    const drawn = this.looks().map(({ gridCell }) => gridCell());
    return missingFields(this.rows(), this.columns(), drawn);
  });

  constructor() {
    if (isDevMode()) this.tellFaults();
    const announcer = inject(LiveAnnouncer);
    // once the table is drawn: before that it has no rows to count
    afterRenderEffect(() => {
      if (this.said()) void announcer.announce(this.said());
    });
  }

  private tellFaults() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // once the table is drawn: before that, its templates have no names
    afterRenderEffect(() => {
      if (this.fault()) console.error(`${componentsAround(host)}: ${this.fault()}`);
    });
  }

  /** The rows as they are filtered and sorted. Empty until the table is drawn. */
  shown = () => this.grid()?.shown() ?? [];
}
