import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import type { Position } from '../../domain/place';
import { readPoint, type ZoneShape } from '../../domain/zones';
import { answerOf } from '../../services/answer-of';
import { LAYER } from '../../services/map/map-adapter';
import { PlaceSearch } from '../../services/map/place-search';
import { Positioning } from '../../services/platform/position';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { MapView, type OpenMap } from '../map/map-view';
import { Search } from '../search/search';
import { Sheet } from '../sheet/sheet';
import { keepPlace, ZONE_METRES } from './pick-place';

/** A map on which the user taps a place. Open it with `pickPlace`. */
@Component({
  selector: 'app-lat-long-map-picker',
  imports: [DigitsPipe, MapView, Search, Sheet, TextPipe],
  template: `
    <app-sheet #sheet heading="Choose a place" (closed)="leave()">
      <div class="tall">
        <app-search hint="Address or coordinates" [(text)]="wanted" (keydown.enter)="getAddressLatlng()" />
        <app-map
          [tilesOnly]="true"
          [tapped]="true"
          [centre]="start() ?? undefined"
          [zones]="zones()"
          (ready)="begin($event)"
          (mapClick)="pick($event.at)"
        />
        <p aria-live="polite">
          @if (place(); as place) {
            <span
              >{{ 'Latitude' | t }} <bdi>{{ place.lat.toFixed(2) | n }}</bdi></span
            >
            <span
              >{{ 'Longitude' | t }} <bdi>{{ place.lng.toFixed(2) | n }}</bdi></span
            >
          } @else {
            {{ 'Tap the map where the place is' | t }}
          }
        </p>
      </div>
      <button foot type="button" class="btn btn--l btn--ink" [disabled]="!picked()" (click)="sheet.close()">
        {{ 'Use this place' | t }}
      </button>
    </app-sheet>
  `,
  styleUrl: './place-picker.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LatLongMapPickerPage {
  private readonly places = inject(PlaceSearch);
  private readonly positioning = inject(Positioning);
  private readonly outlet = inject(IonRouterOutlet, { optional: true });
  private readonly nav = inject(NavController);

  /** "latitude,longitude", or an empty text. */
  readonly currentLocation = input('');

  /** Where the map begins. "0,0" means that a sensor has no place yet. */
  protected readonly start = computed(() => {
    const place = readPoint(this.currentLocation());
    return place && (place.lat || place.lng) ? place : null;
  });
  protected readonly picked = signal<Position | null>(null);
  private readonly device = signal<Position | null>(null);
  protected readonly place = computed(() => this.picked() ?? this.start() ?? this.device());
  protected readonly zones = computed((): ZoneShape[] => {
    const at = this.place();
    if (!at) return [];
    if (at === this.start()) return [{ kind: 'point', at }];
    return [{ kind: 'circle', centre: at, radius: ZONE_METRES, restricted: false }];
  });

  protected readonly wanted = signal('');
  private open?: OpenMap;

  protected async begin(open: OpenMap) {
    this.open = open;
    if (this.start()) return;
    const found = await this.positioning.locate();
    // the user has already tapped a place: don't move the map away from it
    if ('failure' in found || this.picked()) return;
    this.device.set(found);
    const { service, map } = open;
    service.showZones(map, this.zones());
    service.fitBounds(map, LAYER.shapes);
  }

  /** Moves the map to the place that was searched for. The user still has to tap it. */
  protected async getAddressLatlng() {
    const text = this.wanted();
    const found = await answerOf(this.places.find(text));
    if (found && text === this.wanted()) this.open?.service.setCenter(this.open.map, found.at);
  }

  /** Stores the place that was tapped. The last one counts, however the picker is closed. */
  protected pick(at: Position) {
    this.picked.set(at);
    keepPlace(at);
    this.open?.service.setCenter(this.open.map, at);
  }

  /** Leaves the page, if the picker was opened by its address and not as a dialog. */
  protected leave() {
    if (this.outlet) this.nav.back();
  }
}
