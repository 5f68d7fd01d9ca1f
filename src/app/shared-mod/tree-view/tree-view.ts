import { ChangeDetectionStrategy, Component, inject, input, model, ViewEncapsulation } from '@angular/core';
import type { TreeNode } from 'primeng/api';
import { Tree } from 'primeng/tree';
import { Kit } from '../kit';

/** A tree of which one node is chosen, as high as its host; for tick boxes see `CheckTree`. */
@Component({
  selector: 'app-tree-view',
  imports: [Tree],
  template: `
    <p-tree
      selectionMode="single"
      scrollHeight="flex"
      [virtualScroll]="true"
      [virtualScrollItemSize]="36"
      [value]="$any(nodes())"
      [(selection)]="chosen"
    />
  `,
  styleUrl: '../prime.scss',
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TreeView {
  readonly nodes = input.required<readonly TreeNode[]>();
  readonly chosen = model<TreeNode | null>(null);

  constructor() {
    inject(Kit);
  }
}
