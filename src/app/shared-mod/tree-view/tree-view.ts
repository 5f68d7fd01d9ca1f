import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  linkedSignal,
  model,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { inTurn } from '../in-turn';
import { entryAt } from '../list-keys';
import { rowsSeen, scrollToRow, VirtualList } from '../virtual-list';

export interface PickNode {
  /** Identifies the node within its tree. */
  key: string;
  label: string;
  children?: readonly PickNode[];
  /** Whether this is a group that can't be chosen. */
  fixed?: boolean;
}
interface PickRow {
  node: PickNode;
  level: number;
}

const HEIGHT = 32;
let trees = 0;

const rowsOf = (nodes: readonly PickNode[], level = 0): PickRow[] =>
  nodes.flatMap(node => [{ node, level }, ...rowsOf(node.children ?? [], level + 1)]);

/** A tree from which one node can be chosen. Its groups are always open. For tick boxes, see `CheckTree`. */
@Component({
  selector: 'app-tree-view',
  imports: [VirtualList],
  template: `
    <cdk-virtual-scroll-viewport
      role="tree"
      tabindex="0"
      [attr.aria-label]="label()"
      [attr.aria-activedescendant]="id + here()"
      [itemSize]="height"
      (keydown)="key($event)"
      (click)="press($any($event.target))"
    >
      <div
        *cdkVirtualFor="let row of rows(); let place = index"
        class="row"
        role="treeitem"
        [id]="id + place"
        [class.is-here]="place === here()"
        [class.is-chosen]="row.node.key === chosen()"
        [attr.aria-level]="row.level + 1"
        [attr.aria-selected]="row.node.key === chosen()"
        [style.--level]="row.level"
        [attr.data-place]="place"
      >
        <span class="clip">{{ row.node.label }}</span>
      </div>
    </cdk-virtual-scroll-viewport>
  `,
  styleUrl: './tree-view.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TreeView {
  readonly nodes = input.required<readonly PickNode[]>();
  /** The tree's name for screen readers. */
  readonly label = input.required<string>();
  /** The key of the chosen node; an empty text for none. */
  readonly chosen = model('');
  /** The user has pressed a node that can't be chosen. The choice stays as it was. */
  readonly refused = output();

  protected readonly height = HEIGHT;
  protected readonly id = `pick-${trees++}-`;
  private readonly view = viewChild.required(CdkVirtualScrollViewport);
  private readonly drawn = inTurn();
  protected readonly rows = computed(() => (this.drawn() ? rowsOf(this.nodes()) : []));
  /** The row that has the focus. At first the chosen one. */
  protected readonly here = linkedSignal(() =>
    Math.max(
      0,
      this.rows().findIndex(({ node }) => node.key === this.chosen()),
    ),
  );

  constructor() {
    // scroll to a node that was chosen by code, not by hand
    afterRenderEffect(() => {
      const here = this.here();
      untracked(() => scrollToRow(this.view(), here, HEIGHT));
    });
  }

  protected press(target: Element) {
    const place = target.closest<HTMLElement>('.row')?.dataset['place'];
    if (place !== undefined) this.pick(+place);
  }
  /** Chooses a node. If it is chosen already, no node is chosen then. */
  private pick(place: number) {
    const { key, fixed } = this.rows()[place].node;
    this.here.set(place);
    if (fixed) this.refused.emit();
    else this.chosen.set(key === this.chosen() ? '' : key);
  }

  protected key(event: KeyboardEvent) {
    const here = this.here();
    const count = this.rows().length;
    const place = entryAt(event, { here, count, seen: rowsSeen(this.view(), HEIGHT) });
    if (place !== undefined) this.here.set(place);
    else if (count && [' ', 'Enter'].includes(event.key)) this.pick(here);
    else return;
    event.preventDefault();
  }
}
