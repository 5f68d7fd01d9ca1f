/*
 * Draws the session's vehicle twice from one signal: as a marker on a map that fills the page, and
 * as a card floating over it. Until the session has a vehicle, the page stays empty. The map is
 * framed by the vehicle's `vin`.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { MapView } from '../components/map/map-view';
import { GridviewCardComponent } from '../components/vehicle-card/vehicle-card';
import { readPoint } from '../domain/zones';
import type { ClusterMarkerData } from '../services/map/map-adapter';
import { Markers } from '../services/markers';
import { Session } from '../services/session';

/** What a share link shows while there is no track history: the vehicle on the map, with its card. */
@Component({
  selector: 'app-shared-vehicle',
  imports: [GridviewCardComponent, MapView],
  template: `
    @if (vehicle(); as vehicle) {
      <main>
        <app-map [vehicles]="marks()" [frame]="vehicle.vin" />
        <app-gridview-card class="card--float" [commonData]="vehicle" />
      </main>
    }
  `,
  styles: `
    main {
      flex: 1;
      position: relative;
      display: grid;
      align-items: start;
      justify-items: start;
      padding: 14px;
      background: var(--desk);
    }
    app-map {
      position: absolute;
      inset: 0;
    }
    app-gridview-card {
      inline-size: min(400px, 100%);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SharedVehiclePage {
  private readonly markers = inject(Markers);
  protected readonly vehicle = inject(Session).vehicle;
  protected readonly marks = computed<ClusterMarkerData[]>(() => {
    const data = this.vehicle();
    // Without a vehicle this reads the text "undefined,undefined", so the next line tests `data`
    // as well as `place`.
    const place = readPoint(`${data?.latitude},${data?.longitude}`);
    // `place` is spread after `data`, so its fields win where names coincide. Without a point the
    // map gets no marker, but the card still shows.
    return data && place ? [{ ...data, ...place, data, img: this.markers.plate(data) }] : [];
  });
}
