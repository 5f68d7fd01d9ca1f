/*
 * Turns the vehicle rows into a tree with one root and lets the user tick them. The ticked ids are
 * shared in both directions by the parent, this component and the tree, so the number in the
 * heading follows each change. The search text goes from the search box to the tree through a
 * signal. The error appears only while the parent reports a missing choice and nothing is ticked.
 */
import { ChangeDetectionStrategy, Component, computed, input, model, signal } from '@angular/core';
import { VehicleTree } from '../../components/group-tree/vehicle-tree';
import { Icon } from '../../components/icon/icon';
import { Search } from '../../components/search/search';
import { fullName } from '../../domain/text';
import type { VehicleDisplayRow } from '../../interfaces/vehicle-record';
import { DigitsPipe, TextPipe } from '../../services/texts';
import type { TreeNode } from '../../shared-mod/check-tree/tree';

/** The vehicles to change together. One tick chooses all of them. */
@Component({
  selector: 'app-vehicles-field',
  imports: [DigitsPipe, Icon, Search, TextPipe, VehicleTree],
  template: `
    <h3>
      {{ 'Vehicles' | t }}
      @if (ticked().size) {
        <span>{{ ticked().size | n }}</span>
      }
    </h3>
    <div class="f">
      <app-search hint="Search plates" [(text)]="search" />
      @if (missing() && !ticked().size) {
        <small role="alert"><app-icon name="warning-circle" />{{ 'Select a vehicle' | t }}</small>
      }
    </div>
    <app-vehicle-tree [nodes]="nodes()" [(ticked)]="ticked" [search]="search()" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-rows: auto auto minmax(240px, 1fr);
      gap: 12px;
      min-inline-size: 0;
    }
    span {
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehiclesField {
  readonly rows = input.required<readonly VehicleDisplayRow[]>();
  /** The vehicles' ids. */
  readonly ticked = model<ReadonlySet<string>>(new Set());
  /** Whether the user has tried to save without choosing a vehicle. */
  readonly missing = input(false);
  /**
   * The nodes do not depend on this text, so typing does not rebuild them; the tree receives it
   * separately.
   */
  protected readonly search = signal('');

  /**
   * Runs again when `rows` changes. The vehicle number serves as both id and value. A plate
   * without a name to show appears as '--', while `plate` itself becomes '' if it is null or
   * undefined.
   */
  protected readonly nodes = computed((): TreeNode[] => {
    const vehicles = this.rows().map(row => {
      const id = row['Vehicle Number'];
      const plate = row['Plate Number'];
      return { id, value: id, text: fullName(plate) || '--', plate: plate ?? '' };
    });
    // The root is there even without rows, then with no children. Its id '/' must differ from each
    // vehicle's id.
    return [{ id: '/', value: '/', text: 'Select all', isWord: true, children: vehicles }];
  });
}
