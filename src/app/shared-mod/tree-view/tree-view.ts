import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  input,
  model,
  output,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import type { TreeNode } from 'primeng/api';
import { Tree } from 'primeng/tree';
import { inTurn } from '../in-turn';
import { Kit } from '../kit';

export interface PickNode {
  /** Tells it from all others of its tree. */
  key: string;
  label: string;
  children?: readonly PickNode[];
  /** It only holds others and can't be chosen. */
  fixed?: boolean;
}

const HEIGHT = 32;

/** A tree of which one node is chosen, as high as its host; for tick boxes see `CheckTree`. */
@Component({
  selector: 'app-tree-view',
  imports: [Tree],
  template: `
    @if (turn()) {
      <p-tree
        selectionMode="single"
        scrollHeight="flex"
        [virtualScroll]="true"
        [virtualScrollItemSize]="height"
        [ariaLabel]="label()"
        [value]="opened()"
        [selection]="$any(selection())"
        (selectionChange)="pick($any($event))"
      />
    }
  `,
  styleUrls: ['../prime.scss', './tree-view.scss'],
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TreeView {
  readonly nodes = input.required<readonly PickNode[]>();
  /** What a screen reader calls it. */
  readonly label = input.required<string>();
  /** A node's key; the empty text for none. */
  readonly chosen = model('');
  /** A fixed node was pressed: nothing is chosen now. */
  readonly refused = output();

  protected readonly height = HEIGHT;
  private readonly injector = inject(Injector);
  protected readonly turn = inTurn(() => this.injector.get(Kit));
  private readonly tree = viewChild(Tree);
  /** The kit writes into its nodes. */
  protected readonly opened = computed(() => this.nodes().map(openNode));
  protected readonly selection = computed(() => (this.chosen() ? { key: this.chosen() } : null));
  private picked?: string;

  constructor() {
    // what was not chosen by hand may lie out of view
    afterRenderEffect(() => {
      const [chosen, place] = [this.chosen(), placeOf(this.nodes(), this.chosen())];
      if (chosen !== this.picked && place > 0) this.tree()?.scrollToVirtualIndex(place - 1);
    });
  }

  protected pick(node: (TreeNode & PickNode) | null) {
    if (node?.fixed) this.tree()!.selection.set(null);
    this.picked = node && !node.fixed ? node.key : '';
    this.chosen.set(this.picked);
    if (node?.fixed) this.refused.emit();
  }
}

const openNode = (node: PickNode): TreeNode => ({ ...node, expanded: true, children: node.children?.map(openNode) });

/** The row of a node while all are open. */
function placeOf(nodes: readonly PickNode[], key: string): number {
  const keys = (list: readonly PickNode[]): string[] => list.flatMap(node => [node.key, ...keys(node.children ?? [])]);
  return keys(nodes).indexOf(key);
}
