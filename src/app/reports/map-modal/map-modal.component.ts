import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MapView, type OpenMap } from '../../components/map/map-view';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import type { Position } from '../../domain/place';
import { load } from '../../services/load';
import { TextPipe } from '../../services/texts';
import { AddressLookup } from '../../services/vehicle/address-lookup';

const FLAGS = 'assets/vtstrackhisIcon';

/** Where a trip began and where it ended. */
@Component({
  selector: 'app-map-modal',
  imports: [MapView, Plate, Sheet, TextPipe],
  template: `
    <app-sheet title="Trip">
      <app-plate end [name]="plateNo()" />
      <dl>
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
    </app-sheet>
  `,
  styles: `
    :host {
      display: contents;
    }
    dl {
      display: grid;
      grid-template-columns: auto 1fr;
      gap: 4px 16px;
      margin-block-end: 12px;
    }
    dt {
      color: var(--text-2);
    }
    app-map {
      block-size: min(60vh, 560px);
      border-radius: var(--r-md);
      overflow: hidden;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MapModalComponent {
  private readonly addresses = inject(AddressLookup);
  readonly plateNo = input.required<string>();
  readonly sourceLocation = input.required<Position>();
  readonly destinationLocation = input.required<Position>();

  protected readonly fromAddress = load(this.sourceLocation, ({ lat, lng }) => this.addresses.find(lat, lng));
  protected readonly toAddress = load(this.destinationLocation, ({ lat, lng }) => this.addresses.find(lat, lng));

  protected draw({ service, map }: OpenMap) {
    const ends = [this.sourceLocation(), this.destinationLocation()];
    service.addMarker(map, ends[0], 'source', `${FLAGS}/startFlag.png`);
    service.addMarker(map, ends[1], 'destination', `${FLAGS}/endFlag.png`);
    service.fitBounds(map, ends);
  }
}
