/*
 * Lists the vehicles of one zone and lets the user take them out one by one. The rows come in as
 * an input that is not written to here, so removed vehicles are remembered in `gone` and filtered
 * out of the list. The heading reads the first input row, so the caller has to pass at least one,
 * and it stays when the last vehicle has been removed.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import type { GeofenceZone } from '../../interfaces/zones';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { NamePipe, TextPipe } from '../../services/texts';
import { VirtualList } from '../../shared-mod/virtual-list';
import { geoId } from '../zone-entries';
import { ZoneLinker } from '../linker';

/** The vehicles of a zone, each with a button that removes it from the zone. */
@Component({
  selector: 'app-geofence-list-model',
  imports: [Icon, NamePipe, Plate, Sheet, TextPipe, VirtualList],
  template: `
    <app-sheet heading="Vehicles">
      <div class="tall">
        <h3>{{ geozoneObject()[0].zone }}</h3>
        @if (vehicles().length) {
          <cdk-virtual-scroll-viewport role="list" [attr.aria-label]="'Vehicles' | t" [itemSize]="row">
            <div *cdkVirtualFor="let vehicle of vehicles()" role="listitem" [style.block-size.px]="row">
              <app-plate [name]="vehicle.plateNo" />
              <button
                type="button"
                class="btn btn--s"
                [attr.aria-label]="('Remove' | t) + ': ' + (vehicle.plateNo | name)"
                (click)="disassociateGeozone(vehicle.row)"
              >
                <app-icon name="minus" />{{ 'Remove' | t }}
              </button>
            </div>
          </cdk-virtual-scroll-viewport>
        } @else {
          <p class="none">
            <b>{{ 'No vehicles associated' | t }}</b>
          </p>
        }
      </div>
    </app-sheet>
  `,
  styles: `
    [role='listitem'] {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 8px;
      border-block-start: 1px solid var(--line);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GeofenceListModelPage {
  private readonly fleet = inject(FleetStore);
  private readonly linker = inject(ZoneLinker);
  /**
   * Height of a row in pixels. The virtual list works out positions from it and each item is given
   * the same height, so both have to use this one value.
   */
  protected readonly row = inject(AppPlatform).phone ? 56 : 44;

  /** The rows of one zone: the server sends a row for each vehicle. */
  readonly geozoneObject = input.required<readonly GeofenceZone[]>();
  /**
   * Ids of the vehicles removed while this sheet is open. With rows V1 and V2 and V1 in here, only
   * V2 is listed.
   */
  private readonly gone = signal<ReadonlySet<string>>(new Set());
  /** The zone's vehicles. A vehicle that is not in the fleet shows its id. */
  protected readonly vehicles = computed(() =>
    this.geozoneObject()
      .filter(({ Vin }) => !this.gone().has(Vin!))
      .map(row => ({ row, plateNo: this.fleet.vehicle(row.Vin!)?.plateNo ?? row.Vin })),
  );

  protected async disassociateGeozone(row: GeofenceZone) {
    // The row goes only after the removal has succeeded; otherwise it stays and can be tried
    // again. The set is copied because a signal does not notify if it gets the same object back.
    if (await this.linker.remove(row.Vin!, geoId(row))) this.gone.update(gone => new Set(gone).add(row.Vin!));
  }
}
