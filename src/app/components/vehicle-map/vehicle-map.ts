/*
 * Draws one vehicle's marker on the embedded map and keeps it up to date. The signals derived from
 * the `vehicle` input and the opened map feed a single effect. That effect either moves the
 * existing marker or rebuilds the points layer, depending on whether the vehicle drawn last is
 * still the same one. Nothing is drawn until the map view has reported that it is ready.
 */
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
import { placeOf, samePlace } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { LAYER } from '../../services/map/map-adapter';
import { Markers } from '../../services/vehicle/markers';
import { stored } from '../../services/stored';
import { TextPipe } from '../../services/texts';
import { homeOf, MapView, type OpenMap } from '../map/map-view';
import { moveOn } from '../map/move-on';

const ID = 'detailView';

/** A map with one vehicle, which phones show above its cards. It follows when the vehicle leaves the view. */
@Component({
  selector: 'app-vehicle-map',
  imports: [MapView, TextPipe],
  template: `
    <app-map [inPage]="true" [chosen]="place()" [(satellite)]="satellite" (ready)="open.set($event)">
      @if (!place()) {
        <p class="card card--float" role="status">{{ 'This vehicle has no position yet' | t }}</p>
      }
    </app-map>
  `,
  styles: `
    :host {
      display: grid;
    }
    p {
      position: absolute;
      inset-block-start: calc(var(--map-top) + 14px);
      inset-inline-end: 14px;
      padding: 10px 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleMap {
  private readonly markers = inject(Markers);
  private readonly home = stored('defaultLocation');

  readonly vehicle = input.required<LiveVehicleRecord>();

  protected readonly open = signal<OpenMap | null>(null);
  private readonly vin = computed(() => this.vehicle().vin);
  /** Whether the map shows satellite pictures. It goes back to the road map for another vehicle. */
  protected readonly satellite = linkedSignal({ source: this.vin, computation: () => false });
  private readonly picture = computed(() => this.markers.pin(this.vehicle()));
  /**
   * Compared with `samePlace`, so a new record with an equal position does not by itself run the
   * effect.
   */
  protected readonly place = computed(() => placeOf(this.vehicle()), { equal: samePlace });

  constructor() {
    // The vin whose marker is on the map, or undefined if there is none. It survives between runs
    // of the effect.
    let shown: string | undefined;
    effect(() => {
      const open = this.open();
      const vin = this.vin();
      const place = this.place();
      const picture = this.picture();
      if (!open) return;
      const { service, map } = open;
      // Signals read in here, such as `home`, must not become reasons to run the effect again.
      untracked(() => {
        if (place && vin === shown) return moveOn(open, ID, place, picture);
        // Forgotten when the position is missing, so that the same vehicle gets a new marker once
        // it has a position again, instead of a move of one that was cleared.
        shown = place ? vin : undefined;
        service.clearLayers(map, [LAYER.points]);
        if (!place) return service.setCenter(map, homeOf(this.home()));
        service.addMarker(map, place, ID, picture);
        if (service.engine === 'tiles') service.fitBounds(map, [place]);
      });
    });
  }
}
