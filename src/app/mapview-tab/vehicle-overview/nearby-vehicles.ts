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
import { MapView, type OpenMap } from '../../components/map/map-view';
import { Mark } from '../../components/mark/mark';
import { Plate } from '../../components/plate/plate';
import { type Neighbour, neighboursOf } from '../../domain/neighbours';
import { placeOf } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { ZONE_PIN } from '../../services/map/map-adapter';
import { Markers } from '../../services/vehicle/markers';
import { VehicleMarker } from '../../services/vehicle/vehicle-marker';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenBack } from '../../services/while-shown';
import { VirtualList } from '../../shared-mod/virtual-list';

/** All other vehicles, ordered by their distance from this one. The ticked ones are shown on a map. */
@Component({
  selector: 'app-nearby-vehicles',
  imports: [VirtualList, DigitsPipe, MapView, Mark, Plate, TextPipe],
  templateUrl: './nearby-vehicles.html',
  styleUrl: './nearby-vehicles.scss',
  host: { '[style.--row.px]': 'row' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NearbyVehicles {
  private readonly fleet = inject(FleetStore);
  private readonly markers = inject(Markers);

  readonly vehicle = input.required<LiveVehicleRecord>();

  protected readonly row = inject(AppPlatform).phone ? 48 : 40;
  protected readonly open = signal<OpenMap | null>(null);
  private readonly vin = computed(() => this.vehicle().vin);
  private readonly pauses = signal(0);
  /**
   * The vehicles as they were when the list opened, or after a pause: with live data, rows would move while the user
   * ticks them.
   */
  protected readonly others = computed(() => {
    this.vin();
    this.pauses();
    return untracked(() => neighboursOf(this.vehicle(), this.fleet.list()));
  });
  protected readonly ticked = linkedSignal<{ vin: string; others: readonly Neighbour[] }, ReadonlySet<Neighbour>>({
    source: () => ({ vin: this.vin(), others: this.others() }),
    computation: ({ vin, others }, before) => {
      if (before?.source.vin !== vin) return new Set();
      const ticked = new Set([...before.value].map(({ vehicle }) => vehicle.vin));
      return new Set(others.filter(({ vehicle }) => ticked.has(vehicle.vin)));
    },
  });
  /**
   * The ticked vehicles on the map. The map groups those that are close together, because their plates would cover each
   * other.
   */
  protected readonly drawn = computed(() =>
    [...this.ticked()]
      .filter(({ distance }) => distance !== undefined)
      .map(({ vehicle }) => new VehicleMarker(vehicle, record => this.markers.plate(record))),
  );

  constructor() {
    whenBack(() => this.pauses.update(n => n + 1));
    effect(() => {
      const open = this.open();
      this.vin();
      const own = untracked(() => placeOf(this.vehicle()));
      if (open && own) open.service.addMarker(open.map, own, 'nearBy', ZONE_PIN);
    });
    let before = 0;
    effect(() => {
      const open = this.open();
      const drawn = this.drawn();
      const own = untracked(() => placeOf(this.vehicle()));
      // after a tick was removed, the view stays: the user still looks at the others
      const moves = drawn.length > before || (before && !drawn.length);
      if (open && own && moves) open.service.fitBounds(open.map, [own, ...drawn]);
      before = drawn.length;
    });
  }

  protected tick(other: Neighbour) {
    this.ticked.update(ticked => {
      const next = new Set(ticked);
      if (!next.delete(other)) next.add(other);
      return next;
    });
  }
  protected tickAll(on: boolean) {
    this.ticked.set(new Set(on ? this.others() : []));
  }
}
