/*
 * Asks for the device's position as soon as the page is created, and shows it as text and on a
 * map. The answer is either a failure, whose translated text goes into the field, or a position,
 * which fills the field and the signal place. The map exists only while place has a value, and
 * when it is ready, mark puts the marker on it.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { MapView, type OpenMap } from '../components/map/map-view';
import { PageFrame } from '../components/page-frame/page-frame';
import { getLiveTrackIcon } from '../domain/marker/marker';
import type { Position } from '../domain/place';
import { STATUS } from '../domain/status';
import { Positioning } from '../services/platform/position';
import { Texts, TextPipe } from '../services/texts';

/** An example page: shows where this device is, as text and on a map. */
@Component({
  selector: 'app-poc-geolocation',
  imports: [MapView, PageFrame, TextPipe],
  template: `
    <app-frame heading="poc-geolocation" [still]="true">
      <div class="place">
        <input
          #field
          class="in"
          [attr.aria-label]="'Position' | t"
          [value]="currentLatlng()"
          (input)="currentLatlng.set(field.value)"
        />
      </div>
      @if (place(); as place) {
        <app-map [centre]="place" (ready)="mark($event, place)" />
      }
    </app-frame>
  `,
  styleUrl: './poc-geolocation.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PocGeolocationPage {
  private readonly positioning = inject(Positioning);
  private readonly texts = inject(Texts);

  /** A field for notes. It is not used anywhere. */
  protected readonly currentLatlng = signal('');
  /**
   * Stays null after a failure, so no map is created then.
   */
  protected readonly place = signal<Position | null>(null);

  constructor() {
    void this.currentLocation();
  }

  private async currentLocation() {
    const found = await this.positioning.locate();
    // A failure is told by its key, not by an exception. The same field shows the reason.
    if ('failure' in found) return this.currentLatlng.set(this.texts.t(found.failure));
    // Latitude comes first: 24.5 and 46.7 give "24.5,46.7".
    this.currentLatlng.set(`${found.lat},${found.lng}`);
    this.place.set(found);
  }

  /**
   * The template passes the place it has already checked, so null need not be handled here.
   */
  protected mark({ service, map }: OpenMap, place: Position) {
    service.addMarker(map, place, 'livetrack', getLiveTrackIcon(STATUS.Running.color, 'BIKE'));
    service.setCenter(map, place);
  }
}
