/*
 * Shows the two ends of a trip in a sheet, as addresses and as flags on a map. The two positions
 * feed both: each is turned into an address by a lookup of its own, and draw marks them once the
 * map is ready. The map does not wait for the addresses.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MapView, type OpenMap } from '../../components/map/map-view';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import { flag } from '../../domain/marker/track-pictures';
import type { Position } from '../../domain/place';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { AddressLookup } from '../../services/vehicle/address-lookup';

/** Where a trip began and where it ended, on a map. */
@Component({
  selector: 'app-map-modal',
  imports: [MapView, Plate, Sheet, TextPipe],
  template: `
    <app-sheet heading="Trip">
      <app-plate end [name]="plateNo()" />
      <div class="tall">
        <dl class="facts facts--columns">
          <dt>{{ 'Start' | t }}</dt>
          <dd>
            <bdi>{{ fromAddress().value || '--' }}</bdi>
          </dd>
          <dt>{{ 'End' | t }}</dt>
          <dd>
            <bdi>{{ toAddress().value || '--' }}</bdi>
          </dd>
        </dl>
        <app-map [tilesOnly]="true" [centre]="sourceLocation()" (ready)="draw($event)" />
      </div>
    </app-sheet>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MapModalComponent {
  private readonly addresses = inject(AddressLookup);
  readonly plateNo = input.required<string>();
  readonly sourceLocation = input.required<Position>();
  readonly destinationLocation = input.required<Position>();

  /**
   * Depends on the start alone, so a new destination does not look this address up again. The
   * sheet shows "--" as long as there is no address.
   */
  protected readonly fromAddress = load(this.sourceLocation, ({ lat, lng }) => this.addresses.find(lat, lng));
  protected readonly toAddress = load(this.destinationLocation, ({ lat, lng }) => this.addresses.find(lat, lng));

  protected draw({ service, map }: OpenMap) {
    // The start comes first and the end second; the flags below rely on this order.
    const ends = [this.sourceLocation(), this.destinationLocation()];
    service.addMarker(map, ends[0], 'source', flag('start'));
    service.addMarker(map, ends[1], 'destination', flag('end'));
    // The map opens centred on the start, so it is fitted to both ends to bring the destination
    // into view.
    service.fitBounds(map, ends);
  }
}
