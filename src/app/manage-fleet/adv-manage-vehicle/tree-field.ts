import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { Entry } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { CommonService } from '../../services/common.service';
import { TextPipe } from '../../services/texts';
import { type PickNode, TreeView } from '../../shared-mod/tree-view/tree-view';
import { Addable } from './addable';

/** One of what the fleet has already, in a tree, or something new. The top of the tree is no choice. */
@Component({
  selector: 'app-tree-field',
  imports: [Addable, Field, TextPipe, TreeView],
  template: `
    <app-field [at]="at()">
      <app-addable [label]="add()" [hints]="[add()]" [take]="take()">
        <app-tree-view
          [nodes]="nodes()"
          [label]="at().field().label | t"
          [chosen]="at().value() ?? ''"
          (chosenChange)="at().set($event)"
          (refused)="refuse()"
        />
      </app-addable>
    </app-field>
  `,
  styles: `
    app-tree-view {
      block-size: var(--tree, 176px);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TreeField {
  private readonly common = inject(CommonService);
  readonly at = input.required<Entry<string | undefined>>();
  readonly nodes = input.required<readonly PickNode[]>();
  /** What adding one is called. */
  readonly add = input.required<string>();
  readonly take = input.required<Addable['take'] extends () => infer Take ? Take : never>();

  protected refuse = () => void this.common.presentToast("Can't able to select the parent id");
}
