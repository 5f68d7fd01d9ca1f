import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import type { Entry } from '../../components/field/entry';
import { Field } from '../../components/field/field';
import { CommonService } from '../../services/common.service';
import type { Loading } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { type PickNode, TreeView } from '../../shared-mod/tree-view/tree-view';
import { Addable, type Take } from './addable';

/**
 * Chooses an entry of a tree, such as a group or colour of the fleet, or adds a new one. The top of the tree can't be
 * chosen.
 */
@Component({
  selector: 'app-tree-field',
  imports: [Addable, Blank, Field, TextPipe, TreeView],
  template: `
    @let list = fleet()();
    @if (list.value) {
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
    } @else {
      <div class="f">
        <span class="f__name">{{ at().field().label | t }}</span>
      </div>
      <app-blank failed="The list did not load" [answer]="list" (again)="fleet().again()" />
    }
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
  /** The vehicles whose groups and colours are in the tree. */
  readonly fleet = input.required<Loading<unknown>>();
  readonly nodes = input.required<readonly PickNode[]>();
  /** The name of the button that adds an entry. */
  readonly add = input.required<string>();
  readonly take = input.required<Take>();

  protected refuse = () => void this.common.presentToast("Can't able to select the parent id");
}
