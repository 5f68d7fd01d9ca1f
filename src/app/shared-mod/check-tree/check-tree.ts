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
import { TextPipe } from '../../services/texts';
import { toldCount } from '../../services/told-count';
import { reveal, VirtualList } from '../virtual-list';
import { inTurn } from '../in-turn';
import { found, locks, openRows, opens, readAhead, ticks, type TreeNode, type TreeRow, treeRows, turn } from './tree';

let trees = 0;

/** A tree of tick boxes: on, off, or partly on for a group. Only the nodes in view are in the document. */
@Component({
  selector: 'app-check-tree',
  imports: [VirtualList, NgTemplateOutlet, TextPipe],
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

  protected readonly height = inject(AppPlatform).phone ? 44 : 36;
  protected readonly id = `tree-${trees++}-`;
  private readonly view = viewChild.required(CdkVirtualScrollViewport);
  /** The folded groups, for each search text: a new search shows all that it finds, and the folds are back after it. */
  private readonly folds = signal<ReadonlyMap<string, ReadonlySet<string>>>(new Map());
  private readonly folded = computed(() => this.folds().get(this.search()) ?? new Set<string>());
  /** The row that has the focus. */
  protected readonly here = linkedSignal({ source: this.search, computation: () => 0 });

  private readonly all = computed(() => treeRows(this.nodes()));
  private readonly found = computed(() => found(this.all(), this.search()));
  /** How many entries a search has found, without the groups above them. */
  private readonly count = computed(() => {
    const shown = this.found();
    return this.all().filter(row => shown[row.index] && !opens(row, shown)).length;
  });
  protected readonly told = toldCount(this.search, this.count);
  protected readonly nothing = computed(() => !!this.search() && !this.found().includes(true));
  protected readonly ticks = computed(() => ticks(this.all(), this.ticked()));
  protected readonly locks = computed(() => locks(this.all()));
  /** Computes these before the first drawing, each in its own task: with thousands of nodes, the page would freeze. */
  private readonly drawn = inTurn(
    () => this.all(),
    () => this.ticks(),
    () => this.locks(),
  );
  protected readonly rows = computed(() => (this.drawn() ? openRows(this.all(), this.found(), this.folded()) : []));

  /** Whether there are groups. A plain list needs no room for arrows that fold them. */
  protected readonly nested = computed(() => this.all().some(({ node }) => node.children));

  protected opens = (row: TreeRow) => opens(row, this.found());
  protected isFolded = ({ node }: TreeRow) => this.folded().has(node.id);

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

  protected press(target: Element) {
    const place = target.closest<HTMLElement>('.row')?.dataset['place'];
    if (place === undefined) return;
    if (target.matches('.fold:not(.is-leaf)')) this.fold(+place);
    else this.turn(+place);
  }
  private turn(place: number) {
    this.here.set(place);
    if (this.locked()) return;
    this.ticked.set(turn(this.all(), this.found(), this.ticked(), this.rows()[place].index));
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
    const rtl = getComputedStyle(event.currentTarget as Element).direction === 'rtl';
    const inwards = rtl ? 'ArrowLeft' : 'ArrowRight';
    const outwards = rtl ? 'ArrowRight' : 'ArrowLeft';
    if (event.key === ' ' || event.key === 'Enter') this.turn(here);
    else if (event.key === 'ArrowDown') this.go(here + 1);
    else if (event.key === 'ArrowUp') this.go(here - 1);
    else if (event.key === 'Home') this.go(0);
    else if (event.key === 'End') this.go(this.rows().length - 1);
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
    reveal(this.view(), place, this.height);
  }
}
