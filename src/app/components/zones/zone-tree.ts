import { ChangeDetectionStrategy, Component, input, model, output, signal } from '@angular/core';
import type { Load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { CheckTree } from '../../shared-mod/check-tree/check-tree';
import type { TreeNode } from '../../shared-mod/check-tree/tree';
import { Blank } from '../answer/blank';
import { Search } from '../search/search';

/**
 * A list of zones with tick boxes and a search. It takes two rows of the grid around it. Its content stands beside the
 * search field.
 */
@Component({
  selector: 'app-zone-tree',
  imports: [Blank, CheckTree, Search, TextPipe],
  template: `
    <div>
      @if (!locked()) {
        <app-search hint="Search zones" [(text)]="search" />
      }
      <ng-content />
    </div>
    @if (nodes().length) {
      <app-check-tree
        empty="No zone found"
        [nodes]="nodes()"
        [(ticked)]="ticked"
        [search]="search()"
        [locked]="locked()"
        [label]="label() | t"
      />
    } @else {
      <app-blank
        [answer]="answer()"
        empty="There are no zones yet"
        failed="The zones did not load"
        (again)="again.emit()"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    div {
      display: flex;
      gap: 6px;
    }
    app-search {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ZoneTree {
  readonly answer = input.required<Load<unknown>>();
  readonly nodes = input.required<readonly TreeNode[]>();
  readonly ticked = model.required<ReadonlySet<string>>();
  readonly label = input('Zones');
  readonly locked = input(false);
  /** The user wants to load the zones again. */
  readonly again = output();
  protected readonly search = signal('');
}
