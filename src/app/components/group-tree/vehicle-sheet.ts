import { ChangeDetectionStrategy, Component, computed, input, linkedSignal, signal } from '@angular/core';
import { dialogCloser } from '../../services/dialogs';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { type TreeNode, treeRows } from '../../shared-mod/check-tree/tree';
import { Search } from '../search/search';
import { Sheet } from '../sheet/sheet';
import { VehicleTree } from './vehicle-tree';

/**
 * A sheet to choose vehicles or groups. It closes with their ids, in the order in which they were ticked. The cross
 * closes it without a change.
 */
@Component({
  selector: 'app-vehicle-sheet',
  imports: [DigitsPipe, Search, Sheet, TextPipe, VehicleTree],
  template: `
    <app-sheet [heading]="heading()">
      <div class="tall">
        <app-search begins [hint]="hint()" [(text)]="search" />
        <app-vehicle-tree [nodes]="shown()" [(ticked)]="ticked" [search]="search()" />
      </div>
      <ng-container ngProjectAs="[foot]">
        <button type="button" class="btn btn--l btn--quiet" (click)="close([])">{{ 'Clear' | t }}</button>
        <button type="button" class="btn btn--l btn--ink" (click)="close(picked())">
          {{ 'Select' | t }} {{ picked().length | n }} {{ noun() | t: picked().length }}
        </button>
      </ng-container>
    </app-sheet>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class VehicleSheet {
  /** Text keys. */
  readonly heading = input('Vehicles');
  readonly hint = input('Search PlateNo or Group');
  readonly noun = input('vehicles');
  /**
   * Returns the entries to choose from. It is called again when the fleet has loaded, which may be after the sheet has
   * opened.
   */
  readonly nodes = input.required<() => readonly TreeNode[]>();
  readonly chosen = input<readonly string[]>([]);

  protected readonly search = signal('');
  protected readonly ticked = linkedSignal<ReadonlySet<string>>(() => new Set(this.chosen()));
  protected readonly shown = computed(() => this.nodes()());
  private readonly ids = computed(
    () => new Set(treeRows(this.shown()).flatMap(({ node }) => (node.children ? [] : [node.id]))),
  );
  protected readonly picked = computed(() => [...this.ticked()].filter(id => this.ids().has(id)));

  protected readonly close = dialogCloser();
}
