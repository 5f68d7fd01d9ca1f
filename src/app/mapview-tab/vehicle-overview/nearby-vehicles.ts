import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { app } from '../../../environments/environment';
import { MapView, type OpenMap } from '../../components/map/map-view';
import { Mark } from '../../components/mark/mark';
import { Plate } from '../../components/plate/plate';
import { placeOf } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { ZONE_PIN } from '../../services/map/map-adapter';
import { Markers } from '../../services/markers';
import { Texts, TextPipe } from '../../services/texts';
import { DataGrid, GridCell } from '../../shared-mod/data-grid/data-grid';
import { VehicleMarker } from '../markers';
import { nearbyColumns, nearbyRows, type NearbyVehicleRow } from './nearby';

/** The rest of the fleet by its distance from one vehicle; those that are ticked show on a map. */
@Component({
  selector: 'app-nearby-vehicles',
  imports: [DataGrid, GridCell, MapView, Mark, Plate, TextPipe],
  template: `
    <app-map [tilesOnly]="true" [covered]="{ top: 30 }" [vehicles]="drawn()" (ready)="open.set($event)" />
    <app-data-grid select="many" [rows]="rows()" [columns]="columns()" [page]="10" [(picked)]="picked">
      <ng-template gridCell="plateno" let-row><app-plate [name]="row.vehicle.plateNo" size="s" /></ng-template>
      <ng-template gridCell="status" let-row>
        <span class="status"><app-mark [status]="row.status" />{{ row.status | t }}</span>
      </ng-template>
    </app-data-grid>
  `,
  styles: `
    :host {
      display: block;
    }
    app-map {
      --map-tools: none;
      block-size: 230px;
      margin-block-end: 12px;
      border-radius: 12px;
      overflow: hidden;
    }
    app-data-grid {
      margin-inline: -16px;
    }
    .status {
      display: inline-flex;
      align-items: center;
      gap: 5px;
      font-size: 12px;
      white-space: nowrap;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NearbyVehicles {
  private readonly fleet = inject(FleetStore);
  private readonly markers = inject(Markers);
  private readonly texts = inject(Texts);

  readonly vehicle = input.required<LiveVehicleRecord>();

  protected readonly open = signal<OpenMap | null>(null);
  private readonly vin = computed(() => this.vehicle().vin);
  /** As the fleet stood when the list was opened: who has to tick a row needs it to stay. */
  protected readonly rows = computed(() => {
    this.vin();
    return untracked(() => nearbyRows(this.vehicle(), this.fleet.list()));
  });
  protected readonly columns = computed(() => nearbyColumns(app.entryPoint, this.texts));
  protected readonly picked = linkedSignal<readonly NearbyVehicleRow[], readonly NearbyVehicleRow[]>({
    source: this.rows,
    computation: () => [],
  });
  /** Those close together make a group, as on the large map: their plates would cover each other. */
  protected readonly drawn = computed(() =>
    this.picked()
      .filter(({ distance }) => distance !== undefined)
      .map(({ vehicle }) => new VehicleMarker(vehicle, record => this.markers.plate(record))),
  );

  constructor() {
    effect(() => {
      const open = this.open();
      this.vin();
      const own = untracked(() => placeOf(this.vehicle()));
      if (open && own) open.service.addMarker(open.map, own, 'nearBy', ZONE_PIN);
    });
    let before = 0;
    effect(() => {
      const [open, drawn] = [this.open(), this.drawn()];
      const own = untracked(() => placeOf(this.vehicle()));
      // who takes one away still looks at the others
      const moves = drawn.length > before || (before && !drawn.length);
      if (open && own && moves) open.service.fitBounds(open.map, [own, ...drawn]);
      before = drawn.length;
    });
  }
}
