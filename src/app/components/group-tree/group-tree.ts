import { ChangeDetectionStrategy, Component, input, linkedSignal, output, signal } from '@angular/core';
import { TextPipe } from '../../services/texts';
import { tickedNodes, type TreeNode } from '../../shared-mod/check-tree/tree';
import { Search } from '../search/search';
import { VehicleTree } from './vehicle-tree';

/** The chosen vehicles in the tree's order: their ids, and their labels. */
export interface GroupTreeSelection {
  plateNoData: string[];
  plateVin: string[];
}

/** Picks vehicles from their groups. */
@Component({
  selector: 'app-group-tree-structure',
  imports: [Search, TextPipe, VehicleTree],
  template: `
    <app-search hint="Search PlateNo or Group" [(text)]="search" />
    <app-vehicle-tree [nodes]="nodes()" [(ticked)]="ticked" [search]="search()" />
    <div class="foot">
      <button type="button" class="btn btn--quiet" (click)="closeData()">{{ 'Clear' | t }}</button>
      <button type="button" class="btn btn--ink" (click)="exitSelectionPage()">{{ 'Apply' | t }}</button>
    </div>
  `,
  styleUrl: './group-tree.scss',
  host: { class: 'card card--float' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupTreeStructureComponent {
  /** See `groupNodes`. */
  readonly nodes = input.required<readonly TreeNode[]>();
  /** Ids of the vehicles that are ticked in advance, or "Add" for none. */
  readonly vin = input<readonly string[] | 'Add'>('Add');
  /** An empty one when the choice was cleared. */
  readonly selectedVinDataForanAlytics = output<GroupTreeSelection>();

  protected readonly search = signal('');
  protected readonly ticked = linkedSignal<ReadonlySet<string>>(() => {
    const vins = this.vin();
    return new Set(vins === 'Add' ? [] : vins);
  });

  exitSelectionPage() {
    const vehicles = tickedNodes(this.nodes(), this.ticked()).filter(node => !node.children);
    this.selectedVinDataForanAlytics.emit({
      plateNoData: vehicles.map(vehicle => vehicle.value),
      plateVin: vehicles.map(vehicle => vehicle.text),
    });
  }
  closeData() {
    this.ticked.set(new Set());
    this.selectedVinDataForanAlytics.emit({ plateNoData: [], plateVin: [] });
  }
}
