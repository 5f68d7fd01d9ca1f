import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  model,
  output,
  PendingTasks,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { hasSatellite } from '../../../environments/settings';
import type { Position } from '../../domain/place';
import { readPoint, type ZoneShape } from '../../domain/zones';
import type { ClusterMarkerData, MapAdapter, MapClick, MapHandle } from '../../services/map/map-adapter';
import { MapEngine } from '../../services/map/map-engine';
import { stored } from '../../services/stored';
import { task } from '../../services/tasks';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { UnderPanels } from './under-panels';

const RIYADH: Position = { lat: 24.698619318986992, lng: 46.704241488514064 };
/** The company's own place, as its login tells it. */
export const homeOf = (defaultLocation: string): Position => readPoint(defaultLocation) ?? RIYADH;

type Vehicles = readonly ClusterMarkerData[];

/** A map that can be drawn on: its service takes the handle with each operation. */
export interface OpenMap {
  service: MapAdapter;
  map: MapHandle;
}

/**
 * A map in the place and size of its host. `vehicles` and `zones` say what is on it; whatever else a screen draws, it
 * draws through `ready`. It keeps clear of the panels that say which edge they cover (`mapPanel`), and tells what lies in
 * it where they end at its top, with `--map-top`. A small map has no buttons with `--map-tools: none`.
 */
@Component({
  selector: 'app-map',
  imports: [Icon, TextPipe],
  templateUrl: './map-view.html',
  styleUrl: './map-view.scss',
  providers: [UnderPanels],
  host: {
    '[style.--map-top.px]': 'under.room().top',
    '[style.--map-bottom.px]': 'under.room().bottom',
    '[style.--map-end.px]': 'under.corner()',
    '[style.--map-middle]': 'middle()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MapView {
  private readonly engine = inject(MapEngine);
  private readonly home = stored('defaultLocation');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly canFill = document.fullscreenEnabled;
  protected readonly under = inject(UnderPanels);
  private readonly place = viewChild.required<ElementRef<HTMLElement>>('place');

  /** Tiles even where the login chose Google's map: for drawing zones, and for what only tiles can show. */
  readonly tilesOnly = input(false);
  /** Where the map begins; the company's own place by default. */
  readonly centre = input<Position>();
  /**
   * Grouped while they stand close together. A map that is to show vehicles has a list from the start. Thousands are
   * better given as what makes them: the map asks for them when the page has answered.
   */
  readonly vehicles = input(undefined, {
    transform: (vehicles: Vehicles | (() => Vehicles)) => (typeof vehicles === 'function' ? vehicles : () => vehicles),
  });
  /** Each new value shows all vehicles at once; without one the view stays where the user left it. */
  readonly frame = input<unknown>();
  readonly zones = input<readonly ZoneShape[]>([]);
  readonly satellite = model(false);
  /** Whether the user has to tap places on it. The keyboard then taps its middle, which a cross marks. */
  readonly tapped = input(false);

  readonly ready = output<OpenMap>();
  /** On Google's map a clicked vehicle opens a window of the map's own instead. */
  readonly vehicle = output<ClusterMarkerData>();
  readonly mapClick = output<MapClick>();

  /** How much of it the map keeps clear, for what has to follow. */
  readonly insets = this.under.insets.asReadonly();
  /** As the edges of a box around it. */
  protected readonly middle = computed(() => {
    const { top, right, bottom, left } = this.insets();
    return `${top}px ${right}px ${bottom}px ${left}px`;
  });
  private readonly opened = signal<OpenMap | null>(null);
  readonly open = this.opened.asReadonly();
  readonly google = computed(() => this.open()?.service.engine === 'google');
  protected readonly hasSatellite = computed(() => this.google() || hasSatellite());

  constructor() {
    const gone = new AbortController();
    inject(DestroyRef).onDestroy(() => {
      gone.abort();
      this.draw(({ service, map }) => service.close(map));
    });
    afterNextRender(() => this.load(gone.signal));

    afterRenderEffect({
      earlyRead: () => {
        if (this.open()) this.under.measure(); // there are buttons now
      },
      write: () => {
        const insets = this.insets();
        this.draw(({ service, map }) => service.setInsets(map, insets));
      },
    });
    effect(() => {
      const zones = this.zones();
      this.draw(({ service, map }) => service.showZones(map, zones));
    });
    effect(() => {
      const satellite = this.satellite();
      this.draw(({ service, map }) => service.showSatellite(map, satellite));
    });
    let framed: unknown;
    const tasks = inject(PendingTasks);
    afterRenderEffect(onCleanup => {
      const vehicles = this.vehicles();
      const frame = this.frame();
      this.draw(({ service, map }) => {
        if (!vehicles) return;
        if (frame === framed) return service.updateVehicles(map, vehicles());
        // each takes a while for thousands: the page, then its vehicles, and then the view that shows them all
        let over = false;
        const show = async () => {
          await task();
          if (over) return;
          const all = vehicles();
          if (all.length) await task();
          if (over) return;
          service.updateVehicles(map, all);
          if (!all.length) return;
          await task();
          if (over) return;
          framed = frame;
          service.fitBoundsForCluster(map);
        };
        void show().finally(tasks.add());
        onCleanup(() => (over = true));
      });
    });
  }

  /** Does something with the map once there is one: effects run again when it opens. */
  private draw(act: (open: OpenMap) => void) {
    const open = this.open();
    if (open) untracked(() => act(open));
  }

  private async load(gone: AbortSignal) {
    const service = await this.engine.open(this.tilesOnly());
    if (gone.aborted) return;
    const centre = this.centre() ?? homeOf(this.home());
    const clustered = !!this.vehicles();
    const tell = (vehicle: ClusterMarkerData) => this.vehicle.emit(vehicle);
    const map = service.loadMap(this.place().nativeElement, centre, clustered, clustered && tell);
    service.setInsets(map, this.insets());
    service.setCenter(map, centre);
    service.listen(map, click => this.mapClick.emit(click));
    this.opened.set({ service, map });
    this.ready.emit({ service, map });
  }

  protected readonly keys = 'Arrow keys move the map, Enter taps its middle';
  protected tapMiddle() {
    if (this.tapped()) this.draw(({ service, map }) => service.tapMiddle(map));
  }

  protected zoom(by: 1 | -1) {
    this.draw(({ service, map }) => service.zoom(map, by));
  }

  /** Google's map fills the screen, and leaves it again. */
  protected fill() {
    void (document.fullscreenElement ? document.exitFullscreen() : this.host.requestFullscreen());
  }

  protected switchMap() {
    this.satellite.update(on => !on);
  }
}
