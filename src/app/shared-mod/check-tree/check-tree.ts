import { Directionality } from '@angular/cdk/bidi';
import { hasModifierKey } from '@angular/cdk/keycodes';
import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { NgTemplateOutlet } from '@angular/common';
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  effect,
  inject,
  input,
  linkedSignal,
  model,
  signal,
  TemplateRef,
  untracked,
  viewChild,
} from '@angular/core';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { toldCount } from '../../services/told-count';
import { inTurn } from '../in-turn';
import { entryAt } from '../list-keys';
import { rowsSeen, scrollToRow, VirtualList } from '../virtual-list';
import {
  hasShownRows,
  locks,
  openRows,
  readAhead,
  rowsFound,
  rowsMeant,
  ticks,
  type TreeNode,
  type TreeRow,
  treeRows,
  turnAll,
  turnRow,
} from './tree';

let trees = 0;

/** The line above the ticked nodes that a search does not find. It stands in no tree. */
const ALSO_TICKED: TreeRow = {
  node: { id: 'also ticked/', value: '', text: 'Also ticked', children: [] },
  index: -1,
  level: 0,
  end: -1,
};
/** How much of the list they may take. If they need more, only that line is shown at first. */
const KEPT_SHARE = 2 / 3;
/** In a low list, what is found needs so many rows: a group, and vehicles in it. */
const FOUND_ROWS = 3;
/** The rows of a list that was not measured yet. */
const USUAL_ROWS = 9;

/**
 * A tree of tick boxes: on, off, or partly on for a group. Only the nodes in view are in the document. While the user
 * searches, the ticked nodes stay in view, above what is found: otherwise they would be saved or deleted unseen.
 */
@Component({
  selector: 'app-check-tree',
  imports: [DigitsPipe, VirtualList, NgTemplateOutlet, TextPipe],
  templateUrl: './check-tree.html',
  styleUrl: './check-tree.scss',
  host: { '[style.--row.px]': 'height' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CheckTree {
  readonly nodes = input<readonly TreeNode[]>([]);
  /** Ids of the ticked nodes, without groups: their ticks follow from the nodes in them. */
  readonly ticked = model<ReadonlySet<string>>(new Set());
  /** Shows only nodes whose name begins with this text. */
  readonly search = input('');
  /** Said when a search finds nothing; a text key. */
  readonly empty = input('No data available');
  /** What a screen reader calls the tree. */
  readonly label = input.required<string>();
  /** Read-only. */
  readonly locked = input(false);
  /** Draws a node's name, if not as plain text. */
  protected readonly name = contentChild(TemplateRef);

  private readonly direction = inject(Directionality);
  protected readonly height = inject(AppPlatform).phone ? 44 : 36;
  protected readonly id = `tree-${trees++}-`;
  private readonly view = viewChild.required(CdkVirtualScrollViewport);
  /** The folded groups, for each search text: a new search shows all that it finds, and the folds are back after it. */
  private readonly folds = signal<ReadonlyMap<string, ReadonlySet<string>>>(new Map());
  private readonly folded = computed(() => {
    const folds = this.folds().get(this.search());
    return folds ?? new Set(this.hasRoom() ? [] : [ALSO_TICKED.node.id]);
  });

  private readonly all = computed(() => treeRows(this.nodes()));
  private readonly found = computed(() => rowsFound(this.all(), this.search()));
  private readonly meant = computed(() => rowsMeant(this.all(), this.search(), this.found()));
  /** What was ticked when the search text last changed. A row that is cleared meanwhile stays where it is. */
  private readonly before = linkedSignal({ source: this.search, computation: () => untracked(this.ticked) });
  /** The ticked nodes that the search hides, except for those in a group that is found and ticked as a whole. */
  private readonly kept = computed(() => {
    const ticked = this.before();
    if (!this.search().trim() || !ticked.size) return [];
    const rows = this.all();
    const found = this.found();
    const meant = this.meant();
    const states = ticks(rows, ticked);
    const whole = rows.filter(({ node, index: i }) => node.children && found[i] && meant[i] && states[i] === 'true');
    const isInside = (i: number) => whole.some(group => i > group.index && i < group.end);
    return rows.filter(({ node, index }) => !node.children && !found[index] && ticked.has(node.id) && !isInside(index));
  });
  /** How many of them are still ticked. */
  protected readonly keptCount = computed(() => this.kept().filter(({ node }) => this.ticked().has(node.id)).length);
  private readonly keptRows = computed(() => {
    if (!this.kept().length) return [];
    return this.isFolded(ALSO_TICKED)
      ? [ALSO_TICKED]
      : [ALSO_TICKED, ...this.kept().map(row => ({ ...row, level: 1 }))];
  });
  /** The row that has the focus: at first the first one that is found. */
  protected readonly here = linkedSignal({
    source: this.search,
    computation: () => untracked(this.keptRows).length,
  });
  /** How many entries a search has found, without the groups above them. */
  private readonly count = computed(() => {
    const shown = this.found();
    return this.all().filter(row => shown[row.index] && !hasShownRows(row, shown)).length;
  });
  protected readonly told = toldCount(this.search, this.count);
  protected readonly nothing = computed(() => !!this.search() && !this.found().includes(true));
  private readonly ticks = computed(() => ticks(this.all(), this.ticked()));
  private readonly locks = computed(() => locks(this.all()));
  /** Computes these before the first drawing, each in its own task: with thousands of nodes, the page would freeze. */
  private readonly drawn = inTurn(
    () => this.all(),
    () => this.ticks(),
    () => this.locks(),
  );
  protected readonly rows = computed(() =>
    this.drawn() ? [...this.keptRows(), ...openRows(this.all(), this.found(), this.folded())] : [],
  );

  /** Whether there are groups. A plain list needs no room for arrows that fold them. */
  protected readonly nested = computed(() => this.all().some(({ node }) => node.children));

  protected opens = (row: TreeRow) => row === ALSO_TICKED || hasShownRows(row, this.found());
  protected isFolded = ({ node }: TreeRow) => this.folded().has(node.id);
  protected isKept = (place: number) => place < this.keptRows().length;
  protected headsKept = (row: TreeRow) => row === ALSO_TICKED;

  constructor() {
    effect(() => {
      if (this.drawn()) void readAhead(this.all());
    });
    // back to the top with each new search text: the first match would otherwise be out of sight
    afterRenderEffect(() => {
      this.search();
      untracked(() => this.view().scrollToOffset(0));
    });
  }

  protected tickOf(row: TreeRow) {
    if (row !== ALSO_TICKED) return this.ticks()[row.index];
    if (!this.keptCount()) return 'false';
    return this.keptCount() === this.kept().length ? 'true' : 'mixed';
  }
  protected isLocked(row: TreeRow) {
    if (row !== ALSO_TICKED) return this.locks()[row.index];
    return this.kept().every(({ node }) => node.locked);
  }

  /** Whether the kept rows, with the line above them, leave enough of the list to what is found. */
  private hasRoom() {
    const kept = this.kept().length;
    if (!kept) return true;
    const rows = this.view().getViewportSize() / this.height || USUAL_ROWS;
    return kept + 1 <= Math.min(rows * KEPT_SHARE, rows - FOUND_ROWS);
  }

  protected press(target: Element) {
    const place = target.closest<HTMLElement>('.row')?.dataset['place'];
    if (place === undefined) return;
    // who presses "Also ticked" wants to see what that is: only its box clears it
    const folds = this.headsKept(this.rows()[+place])
      ? !target.matches('.tick')
      : target.matches('.fold:not(.is-leaf)');
    if (folds) this.fold(+place);
    else this.turn(+place);
  }
  private turn(place: number) {
    this.here.set(place);
    if (this.locked()) return;
    const row = this.rows()[place];
    if (row === ALSO_TICKED) this.ticked.set(turnAll(this.kept(), this.ticked()));
    else this.ticked.set(turnRow(this.all(), this.meant(), this.ticked(), row.index));
  }
  private fold(place: number, fold = !this.isFolded(this.rows()[place])) {
    const { id } = this.rows()[place].node;
    this.here.set(place);
    const folded = new Set(this.folded());
    if (fold) folded.add(id);
    else folded.delete(id);
    this.folds.update(folds => new Map(folds).set(this.search(), folded));
  }

  protected key(event: KeyboardEvent) {
    const here = Math.min(this.here(), this.rows().length - 1);
    const row = this.rows()[here];
    if (!row) return;
    const [inwards, outwards] =
      this.direction.value === 'rtl' ? ['ArrowLeft', 'ArrowRight'] : ['ArrowRight', 'ArrowLeft'];
    const seen = rowsSeen(this.view(), this.height);
    const place = entryAt(event, { here, count: this.rows().length, seen });
    if (place !== undefined) this.go(place);
    else if (hasModifierKey(event)) return;
    else if (event.key === ' ' || event.key === 'Enter') this.turn(here);
    else if (event.key === inwards && this.opens(row)) {
      if (this.isFolded(row)) this.fold(here, false);
      else this.go(here + 1);
    } else if (event.key === outwards) {
      if (this.opens(row) && !this.isFolded(row)) this.fold(here, true);
      else this.go(this.rows().findLastIndex((above, i) => i < here && above.level < row.level));
    } else return;
    event.preventDefault();
  }
  private go(place: number) {
    if (place < 0 || place >= this.rows().length) return;
    this.here.set(place);
    scrollToRow(this.view(), place, this.height);
  }
}
