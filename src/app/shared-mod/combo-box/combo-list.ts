import { ListKeyManager, type ListKeyManagerOption } from '@angular/cdk/a11y';
import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  model,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { bareName } from '../../domain/text';
import { pageCover } from '../../services/covers';
import type { Load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { toldCount } from '../../services/told-count';
import { scrollToRow, VirtualList } from '../virtual-list';

/** An entry of the list. The CDK asks it for its label, to find the entry whose first letters are typed. */
export class ListEntry<Value> implements ListKeyManagerOption {
  constructor(
    readonly label: string,
    readonly value: Value,
  ) {}
  getLabel() {
    return this.label;
  }
}

/** The row that ticks all others. */
const ALL = new ListEntry('', undefined as never);

/** What an empty list says. */
const EMPTY = { loading: 'Loading', failed: 'The list did not load', ready: 'No data available' };

const isLetter = ({ key, ctrlKey, altKey, metaKey }: KeyboardEvent) =>
  key.length === 1 && key !== ' ' && !ctrlKey && !altKey && !metaKey;

/** Whether this key opens the list. */
export const opensList = (event: KeyboardEvent) =>
  ['Enter', ' ', 'ArrowDown', 'ArrowUp'].includes(event.key) || isLetter(event);

/**
 * The open list of an `app-combo-box`. The keyboard focus is in its search field or, if it has none, stays in the field
 * that has opened it.
 */
@Component({
  selector: 'app-combo-list',
  imports: [DigitsPipe, NgTemplateOutlet, TextPipe, VirtualList],
  templateUrl: './combo-list.html',
  styleUrl: './combo-list.scss',
  host: {
    class: 'card card--float',
    '[style.--row.px]': 'height',
    '(mousedown)': 'keepFocus($event)',
    '(click)': 'click($any($event.target))',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ComboList<Value> {
  readonly id = input.required<string>();
  readonly label = input.required<string>();
  readonly entries = input.required<readonly ListEntry<Value>[]>();
  readonly chosen = model.required<readonly Value[]>();
  readonly one = input(false);
  /** Whether there is a search field, and only the rows in view are in the document. */
  readonly long = input(false);
  readonly state = input<Load<unknown>['state']>('ready');
  /** The key that has opened the list, if it was not a click. */
  readonly openedBy = input<KeyboardEvent>();
  /** The user has chosen, or has closed the list by a key. */
  readonly closed = output();

  /** The distance from one row to the next. */
  protected readonly height = inject(AppPlatform).phone ? 46 : 38;
  protected readonly search = signal('');
  private readonly names = computed(() => this.entries().map(({ label }) => bareName(label)));
  protected readonly found = computed(() => {
    const text = bareName(this.search());
    return text ? this.entries().filter((_, at) => this.names()[at].includes(text)) : this.entries();
  });
  protected readonly told = toldCount(this.search, () => this.found().length);
  protected readonly empty = computed(() => EMPTY[this.entries().length ? 'ready' : this.state()]);

  private readonly values = computed(() => new Set(this.chosen()));
  protected readonly isChosen = ({ value }: ListEntry<Value>) => this.values().has(value);
  protected readonly some = computed(() => this.found().some(this.isChosen));
  protected readonly every = computed(() => this.found().every(this.isChosen));

  protected readonly all = ALL;
  protected readonly rows = computed((): readonly ListEntry<Value>[] =>
    this.one() || !this.found().length ? this.found() : [ALL, ...this.found()],
  );
  private readonly keys = new ListKeyManager(this.rows, inject(Injector)).withPageUpDown();
  /** The row that the keyboard has reached. */
  protected readonly here = signal(-1);
  /** Its id. */
  readonly at = computed(() => (this.rows()[this.here()] ? `${this.id()}-${this.here()}` : null));

  private waiting?: ReturnType<typeof setTimeout>;

  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');
  private readonly view = viewChild(CdkVirtualScrollViewport);

  constructor() {
    const gone = inject(DestroyRef);
    // the back button of a phone or browser closes the list, and nothing else
    gone.onDestroy(pageCover()(() => this.closed.emit()));
    gone.onDestroy(() => {
      clearTimeout(this.waiting);
      this.keys.destroy();
    });
    this.keys.change.subscribe(place => this.go(place));
    afterRenderEffect(() => this.field()?.nativeElement.focus());
    afterNextRender(() => this.begin());
  }

  private begin() {
    const opener = this.openedBy();
    const chosen = this.rows().findIndex(this.isChosen);
    if (!this.long()) this.keys.withTypeAhead();
    if (chosen >= 0) this.go(chosen);
    else if (opener) this.go(this.first());
    if (!opener || !isLetter(opener)) return;
    if (this.long()) this.find(opener.key);
    else this.keys.onKeydown(opener);
  }

  protected find(text: string) {
    this.search.set(text);
    this.view()?.scrollToOffset(0);
    this.go(this.first());
  }

  /** The first entry, below the row that ticks all. */
  private first = () => (this.rows()[0] === ALL ? 1 : 0);

  /** Reacts to a key that was pressed in the search or in the field that has opened the list. */
  key(event: KeyboardEvent) {
    const searches = event.target === this.field()?.nativeElement;
    const chooses = event.key === 'Enter' || (event.key === ' ' && !searches && !this.keys.isTyping());
    if (event.key === 'Tab') {
      this.closed.emit(); // the focus is back in the list's field now, from where the browser moves it on
    } else if (event.key === 'Escape') {
      event.preventDefault();
      event.stopPropagation(); // or it would also close the dialog below
      this.closed.emit();
    } else if (chooses) {
      event.preventDefault();
      this.chooseHere();
    } else if (!searches || !isLetter(event)) {
      // in a typed text, these keys move the cursor
      this.keys.withHomeAndEnd(!this.search()).onKeydown(event);
    }
  }

  private go(place: number) {
    this.keys.updateActiveItem(place);
    this.here.set(place);
    const view = this.view();
    if (!view) return this.host.querySelectorAll('[role=option]')[place]?.scrollIntoView({ block: 'nearest' });
    view.checkViewportSize();
    scrollToRow(view, place, this.height);
  }

  protected click(target: Element) {
    const row = target.closest<HTMLElement>('[data-place]');
    if (row) this.choose(Number(row.dataset['place']));
  }
  /** Chooses the row that the keyboard has reached. After quick typing, the list only goes there a moment later. */
  private chooseHere() {
    if (this.keys.isTyping()) this.waiting = setTimeout(() => this.chooseHere(), 20);
    else this.choose(this.here());
  }
  private choose(place: number) {
    const entry = this.rows()[place];
    if (!entry) return;
    this.here.set(place);
    this.keys.updateActiveItem(place);
    if (entry === ALL) this.chooseAll();
    else if (this.one()) this.chooseOne(entry);
    else if (this.isChosen(entry)) this.chosen.update(chosen => chosen.filter(value => value !== entry.value));
    else this.chosen.update(chosen => [...chosen, entry.value]);
  }
  private chooseOne(entry: ListEntry<Value>) {
    if (!this.isChosen(entry)) this.chosen.set([entry.value]);
    this.closed.emit();
  }
  /** Ticks all entries that the search has found, or unticks them if they are ticked. Others stay as they are. */
  private chooseAll() {
    const found = new Set(this.found().map(({ value }) => value));
    const others = this.chosen().filter(value => !found.has(value));
    this.chosen.set(this.every() ? others : [...others, ...found]);
  }

  /** A click on the list must not take the focus from the field that has it. */
  protected keepFocus(event: MouseEvent) {
    if (event.target !== this.field()?.nativeElement) event.preventDefault();
  }
}
