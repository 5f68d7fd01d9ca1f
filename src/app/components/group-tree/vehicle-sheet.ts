import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { FleetStore } from '../../services/fleet-store';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { tickedNodes } from '../../shared-mod/check-tree/tree';
import { Search } from '../search/search';
import { Sheet } from '../sheet/sheet';
import { groupNodes } from './nodes';
import { VehicleTree } from './vehicle-tree';

/** Picks vehicles of the fleet from their groups. Closes with their ids; the cross leaves the choice as it was. */
@Component({
  selector: 'app-vehicle-sheet',
  imports: [DigitsPipe, Search, Sheet, TextPipe, VehicleTree],
  template: `
    <app-sheet title="Vehicles">
      <div class="all">
        <app-search hint="Search PlateNo or Group" [(text)]="search" />
        <app-vehicle-tree [nodes]="nodes()" [(ticked)]="ticked" [search]="search()" />
      </div>
      <ng-container ngProjectAs="[foot]">
        <button type="button" class="btn btn--l btn--quiet" (click)="close([])">{{ 'Clear' | t }}</button>
        <button type="button" class="btn btn--l btn--ink" (click)="close(vins())">
          {{ 'Select' | t }} {{ vins().length | n }} {{ 'vehicles' | t: vins().length }}
        </button>
      </ng-container>
    </app-sheet>
  `,
  styles: `
    :host {
      display: contents;
    }
    .all {
      display: flex;
      flex-direction: column;
      gap: 8px;
      block-size: 100%;
    }
    app-search {
      flex: none;
    }
    app-vehicle-tree {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class VehicleSheet {
  private readonly fleet = inject(FleetStore);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly chosen = input<readonly string[]>([]);

  protected readonly search = signal('');
  protected readonly ticked = linkedSignal<ReadonlySet<string>>(() => new Set(this.chosen()));
  /** The fleet as it was when the sheet opened: live data moves nothing under the user's finger. */
  protected readonly nodes = computed(() =>
    this.fleet.state() === 'ready'
      ? groupNodes(untracked(this.fleet.list), { none: 'NoneGroup', root: 'Select all' })
      : [],
  );
  protected readonly vins = computed(() =>
    tickedNodes(this.nodes(), this.ticked())
      .filter(node => node.plate !== undefined)
      .map(node => node.value),
  );

  protected close(vins: readonly string[]) {
    void this.host.closest('ion-modal')?.dismiss(vins);
  }
}
