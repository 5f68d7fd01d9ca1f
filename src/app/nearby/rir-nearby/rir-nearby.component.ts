import { NgTemplateOutlet } from '@angular/common';
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { Blank } from '../../components/answer/blank';
import { Drawer } from '../../components/drawer/drawer';
import { Icon } from '../../components/icon/icon';
import { MapPanel } from '../../components/map/map-panel';
import { MapView, type OpenMap } from '../../components/map/map-view';
import { narrowHost } from '../../components/map/narrow';
import { Chip } from '../../components/mark/mark';
import { Plate } from '../../components/plate/plate';
import { type Neighbour, neighboursOf } from '../../domain/neighbours';
import { placeOf, type Position } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import type { Load } from '../../services/load';
import { LAYER, ZONE_PIN } from '../../services/map/map-adapter';
import { Markers } from '../../services/vehicle/markers';
import { VehicleMarker } from '../../services/vehicle/vehicle-marker';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { whenBack } from '../../services/while-shown';
import { VirtualList } from '../../shared-mod/virtual-list';
import { NEARBY_KINDS } from '../kinds';

/** The distances to choose from, in kilometres. */
const RANGES = [5, 10, 20, 40, 100, 250];
const NOBODY: readonly VehicleMarker[] = [];

/** The vehicles near the chosen one as a list and, after a click on the button, on a map. */
@Component({
  selector: 'app-rir-nearby',
  imports: [
    Blank,
    Chip,
    MapPanel,
    DigitsPipe,
    Drawer,
    Icon,
    MapView,
    NgTemplateOutlet,
    Plate,
    RouterLink,
    TextPipe,
    VirtualList,
  ],
  templateUrl: './rir-nearby.component.html',
  styleUrl: './rir-nearby.component.scss',
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RirNearbyComponent {
  private readonly markers = inject(Markers);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  protected readonly fleet = inject(FleetStore);
  protected readonly phone = inject(AppPlatform).phone;

  readonly gridLiveChange = input<LiveVehicleRecord>();

  protected readonly typeSelector = RANGES;
  protected readonly range = signal(RANGES[0]);
  protected readonly kinds = Object.entries(NEARBY_KINDS).map(([name, kind]) => ({ name, ...kind }));
  protected readonly row = this.phone ? 52 : 44;

  private readonly chosen = computed(() => this.gridLiveChange() ?? this.session.vehicle(), {
    equal: (a, b) => a?.vin === b?.vin,
  });
  /**
   * The distance within which vehicles are on the map. Null until the button is pressed, and again for another vehicle.
   */
  private readonly pinned = linkedSignal<unknown, { range: number } | null>({
    source: this.chosen,
    computation: () => null,
  });
  private readonly pauses = signal(0);
  /**
   * All vehicles with their distances, as they were at one moment: with live data, the list would change while the user
   * reads it.
   */
  private readonly measured = computed(() => {
    const chosen = this.chosen();
    this.pinned();
    this.pauses();
    this.fleet.state();
    const find = () => chosen && (this.fleet.vehicle(chosen.vin) ?? chosen);
    const seen = untracked(find);
    // without a position yet, reads the live data: the next frame may have one
    const own = seen && placeOf(seen) ? seen : find();
    const place = own && placeOf(own);
    return { own, place, others: place ? neighboursOf(own, untracked(this.fleet.list)) : [] };
  });
  protected readonly place = computed(() => this.measured().place);
  protected readonly nearbyVehDetArr = computed(() => within(this.measured().others, this.range()));
  protected readonly answer = computed((): Load<unknown> => ({ state: this.fleet.state() }));

  /** The markers on the map. The chosen vehicle is never part of a group. */
  protected readonly near = computed(() => {
    const { own, place, others } = this.measured();
    const pinned = this.pinned();
    this.texts.lang(); // draws the plates again when the language changes
    if (!pinned || !own || !place) return NOBODY;
    const picture = (vehicle: LiveVehicleRecord) => this.markers.plate(vehicle);
    const near = within(others, pinned.range).map(({ vehicle }) => new VehicleMarker(vehicle, picture));
    return [new VehicleMarker(own, picture, true), ...near];
  });

  protected readonly map = signal<OpenMap | null>(null);
  protected readonly narrow = narrowHost();

  constructor() {
    whenBack(() => this.pauses.update(n => n + 1));
    // runs after `app-map` has drawn its vehicles, so that they can be fitted into the view
    afterRenderEffect({ read: () => this.draw(this.map(), this.place(), this.near()) });
  }

  private fitted: unknown;

  /**
   * Fits the vehicles into the view, once after each press of the button. If there are none, a pin marks the place of
   * the chosen one.
   */
  private draw(open: OpenMap | null, place: Position | null | undefined, near: readonly VehicleMarker[]) {
    if (!open) return;
    const { service, map } = open;
    service.clearLayers(map, [LAYER.points, LAYER.shapes]);
    const pinned = untracked(this.pinned);
    if (near.length && pinned !== this.fitted) service.fitBounds(map, near);
    if (!near.length && place) service.addMarker(map, place, 'nearBy', ZONE_PIN);
    this.fitted = pinned;
  }

  /** Measures the distances again, and shows the vehicles on the map. */
  protected showNearByVehicle() {
    this.pinned.set({ range: this.range() });
  }
}

const within = (others: readonly Neighbour[], range: number) =>
  others.filter(({ distance = Infinity }) => distance <= range);
