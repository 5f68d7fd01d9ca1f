import { ChangeDetectionStrategy, Component, input, linkedSignal, output, signal } from '@angular/core';
import { TextPipe } from '../../services/texts';
import { tickedNodes, type TreeNode } from '../../shared-mod/check-tree/tree';
import { Search } from '../search/search';
import { VehicleTree } from './vehicle-tree';

/** The ids and names of the chosen vehicles, in the order of the tree. */
export interface GroupTreeSelection {
  plateNoData: string[];
  plateVin: string[];
}

/** Chooses vehicles from their groups. */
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
  /** The ids of the vehicles that are ticked at first, or "Add" for none. */
  readonly vin = input<readonly string[] | 'Add'>('Add');
  /** The chosen vehicles. Empty lists if the user has cleared the choice. */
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
