import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { TextPipe } from '../../services/texts';
import { CheckTree } from '../../shared-mod/check-tree/check-tree';
import type { TreeNode } from '../../shared-mod/check-tree/tree';
import { Plate } from '../plate/plate';

/** A tree of groups and vehicles with tick boxes. The search field belongs to the component around it. */
@Component({
  selector: 'app-vehicle-tree',
  imports: [CheckTree, Plate, TextPipe],
  template: `
    <app-check-tree
      empty="No vehicle found"
      [nodes]="nodes()"
      [(ticked)]="ticked"
      [search]="search()"
      [locked]="locked()"
      [label]="'Vehicles' | t"
    >
      <ng-template let-node>
        @if (node.plate === undefined) {
          <span class="clip">{{ node.isWord ? (node.text | t) : node.text }}</span>
        } @else {
          <app-plate [name]="node.plate" size="s" />
        }
      </ng-template>
    </app-check-tree>
  `,
  styles: `
    :host {
      display: grid;
      min-block-size: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleTree {
  /** See `groupNodes`. */
  readonly nodes = input.required<readonly TreeNode[]>();
  /** The ids of the ticked vehicles. */
  readonly ticked = model<ReadonlySet<string>>(new Set());
  readonly search = input('');
  readonly locked = input(false);
}
