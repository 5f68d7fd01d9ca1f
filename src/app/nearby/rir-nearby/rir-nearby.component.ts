import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { app } from '../../../environments/environment';
import { Blank } from '../../components/answer/blank';
import { Drawer } from '../../components/drawer/drawer';
import { Icon } from '../../components/icon/icon';
import { type Covered, MapView, type OpenMap } from '../../components/map/map-view';
import { Chip } from '../../components/mark/mark';
import { Plate } from '../../components/plate/plate';
import { type Neighbour, neighboursOf } from '../../domain/neighbours';
import { placeOf, type Position } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import type { Load } from '../../services/load';
import { Markers } from '../../services/vehicle/markers';
import { VehicleMarker } from '../../services/vehicle/vehicle-marker';
import { Device } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { lastingEffect } from '../../services/while-shown';
import { VirtualList } from '../../shared-mod/virtual-list';
import { KINDS } from '../kinds';
import { drawPins, MOST_PINS } from './pins';

/** Kilometres. */
const RANGES = [5, 10, 20, 40, 100, 250];
/** What the drawer shows of itself on a phone: the choices and the nearest vehicles. */
const DRAWER_PX = 330;
/** The width of the card on a desktop, with the space around it. */
const CARD_PX = 324;
/** Below this width the card has no room beside the map, and takes so much of the height. */
const NARROW_PX = 520;
const BELOW = 0.55;

const NO_PINS: readonly LiveVehicleRecord[] = [];
const NOBODY: readonly VehicleMarker[] = [];
/** How far a pin reaches above its place, beyond what the map leaves free anyway. */
const PIN_PX = 30;

/** Who is near a vehicle: a list, and pins on a map when they are asked for. */
@Component({
  selector: 'app-rir-nearby',
  imports: [
    ...[Blank, Chip, DigitsPipe, Drawer, Icon, MapView, NgTemplateOutlet],
    ...[Plate, RouterLink, TextPipe, VirtualList],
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
  protected readonly phone = inject(Device).phone;

  readonly gridLiveChange = input<LiveVehicleRecord>();

  protected readonly workforce = computed(() => app.entryPoint === 'VAV');
  protected readonly typeSelector = RANGES;
  protected readonly range = signal(RANGES[0]);
  protected readonly kinds = Object.entries(KINDS).map(([name, { icon }]) => ({ name, icon }));
  protected readonly drawer = DRAWER_PX;
  protected readonly row = this.phone ? 52 : 44;

  private readonly chosen = computed(() => this.gridLiveChange() ?? this.session.vehicle(), {
    equal: (a, b) => a?.vin === b?.vin,
  });
  /** The radius that was last asked to be pinned; none yet for another vehicle. */
  private readonly pinned = linkedSignal<unknown, { range: number } | null>({
    source: this.chosen,
    computation: () => null,
  });
  /** Everybody where they were at one moment, the chosen vehicle too: a list that moves is of no use to who reads it. */
  private readonly measured = computed(() => {
    const chosen = this.chosen();
    this.pinned();
    this.fleet.state();
    const find = () => chosen && (this.fleet.vehicle(chosen.vin) ?? chosen);
    const seen = untracked(find);
    const own = seen && placeOf(seen) ? seen : find(); // the next frame may tell its place
    const place = own && placeOf(own);
    return { own, place, others: place ? neighboursOf(own, untracked(this.fleet.list)) : [] };
  });
  protected readonly place = computed(() => this.measured().place);
  protected readonly nearbyVehDetArr = computed(() => within(this.measured().others, this.range()));
  protected readonly answer = computed((): Load<unknown> => ({ state: this.fleet.state() }));

  /** Pins cover each other: the nearest come last and so lie above, the vehicle itself on top. */
  private readonly pins = computed(() => {
    const [{ own, place, others }, pinned] = [this.measured(), this.pinned()];
    if (!pinned || !own || !place) return NO_PINS;
    return [own, ...within(others, pinned.range).map(({ vehicle }) => vehicle)].reverse();
  });
  /** Pins that are too many to be told apart. */
  protected readonly crowd = signal(NOBODY);

  protected readonly map = signal<OpenMap | null>(null);
  private readonly room = signal({ top: 0, width: Infinity, height: 0 });
  /** How much of the map's foot is covered. */
  protected readonly foot = computed(() => {
    const { width, height } = this.room();
    return this.phone ? DRAWER_PX : width < NARROW_PX ? height * BELOW + 14 : 0;
  });
  protected readonly covered = computed((): Covered => {
    const [top, bottom] = [this.room().top + PIN_PX, this.foot()];
    return bottom ? { top, bottom } : { top, start: CARD_PX };
  });

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    const size = new ResizeObserver(() =>
      this.room.set({ top: host.offsetTop, width: host.offsetWidth, height: host.offsetHeight }),
    );
    size.observe(host);
    inject(DestroyRef).onDestroy(() => size.disconnect());
    lastingEffect(onCleanup => {
      const [open, place, pins] = [this.map(), this.place(), this.pins()];
      this.texts.lang(); // the plates on the pins, and the side that the card stands on
      const later = setTimeout(() => open && this.draw(open, place, pins)); // the list comes first
      onCleanup(() => clearTimeout(later));
    });
  }

  private draw(open: OpenMap, centre: Position | null, pins: readonly LiveVehicleRecord[]) {
    const picture = (vehicle: LiveVehicleRecord) => this.markers.plate(vehicle);
    const crowded = pins.length > MOST_PINS;
    drawPins(open, centre, crowded ? [] : pins, picture);
    this.crowd.set(crowded ? pins.map(vehicle => new VehicleMarker(vehicle, picture)) : NOBODY);
  }

  /** Measures anew, and pins who is near. */
  protected showNearByVehicle() {
    this.pinned.set({ range: this.range() });
  }
}

const within = (others: readonly Neighbour[], range: number) =>
  others.filter(({ distance = Infinity }) => distance <= range);
