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
import { AppPlatform } from '../../services/platform/platform';
import { stored } from '../../services/stored';
import { task } from '../../services/tasks';
import { TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { UnderPanels } from './under-panels';

const RIYADH: Position = { lat: 24.698619318986992, lng: 46.704241488514064 };
/** The company's own place from its login. If there is none, Riyadh. */
export const homeOf = (defaultLocation: string): Position => readPoint(defaultLocation) ?? RIYADH;

type Vehicles = readonly ClusterMarkerData[];

/** A map that is ready. Its service draws on it: each method takes `map` first. */
export interface OpenMap {
  service: MapAdapter;
  map: MapHandle;
}

/**
 * A map that fills its host. `vehicles` and `zones` are drawn by this component; for everything else, a screen uses the
 * service from `ready`. The map keeps its content clear of panels with `mapPanel`. `--map-top` is the height of the
 * panels at the top, for elements inside the map. For a small map without buttons, set `--map-tools: none`.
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
  private readonly phone = inject(AppPlatform).phone;
  private readonly home = stored('defaultLocation');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly canFill = document.fullscreenEnabled;
  protected readonly under = inject(UnderPanels);
  private readonly place = viewChild.required<ElementRef<HTMLElement>>('place');

  /** Always uses the tile map, even if the login has chosen Google's map. Zones can only be drawn on tiles. */
  readonly tilesOnly = input(false);
  /** Where the map begins. By default the company's own place. */
  readonly centre = input<Position>();
  /**
   * The vehicles, which are grouped while they stand close together. Set it from the start, at least to an empty list:
   * only then can vehicles be drawn later. For thousands of vehicles, pass a function: it is called once the page has
   * been drawn.
   */
  readonly vehicles = input(undefined, {
    transform: (vehicles: Vehicles | (() => Vehicles)) => (typeof vehicles === 'function' ? vehicles : () => vehicles),
  });
  /**
   * Whenever this value changes, the map moves to show all vehicles. Otherwise the view stays as the user has left it.
   */
  readonly frame = input<unknown>();
  /**
   * Where the chosen vehicle is. In another language, or when a phone is turned, panels stand at other sides: they must
   * not cover it then.
   */
  readonly chosen = input<Position | null>();
  readonly zones = input<readonly ZoneShape[]>([]);
  /** Whether the map is a part of a page that scrolls. On a phone, one finger then moves the page, and two the map. */
  readonly inPage = input(false);
  readonly satellite = model(false);
  /** Whether the user has to tap places on the map. A cross then marks the middle, which the keyboard can tap. */
  readonly tapped = input(false);

  readonly ready = output<OpenMap>();
  /** The clicked vehicle. Google's map opens a window of its own instead. */
  readonly vehicle = output<ClusterMarkerData>();
  readonly mapClick = output<MapClick>();

  /** The room at the map's edges that is covered by panels and buttons. */
  readonly insets = this.under.insets.asReadonly();
  /** The same as values for the CSS property `inset`. */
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

    const { phone } = this;
    let mirrored = false;
    let width = 0;
    afterRenderEffect({
      earlyRead: () => {
        if (this.open()) this.under.measure(); // measure again, because the map has its buttons now
      },
      write: () => {
        const insets = this.insets();
        const changedSides = this.under.mirrored() !== mirrored;
        const turned = phone && width > 0 && this.under.width() !== width;
        this.draw(({ service, map }) => {
          service.setInsets(map, insets, changedSides || turned);
          const chosen = this.chosen();
          if (changedSides && chosen) service.setCenter(map, chosen);
          else if (turned && chosen) service.reveal(map, chosen);
        });
        mirrored = this.under.mirrored();
        width = this.under.width();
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
    let wanted: unknown;
    let wasChosen = false;
    const tasks = inject(PendingTasks);
    afterRenderEffect(onCleanup => {
      const vehicles = this.vehicles();
      const frame = this.frame();
      if (frame !== wanted) {
        wanted = frame;
        wasChosen = !!untracked(this.chosen);
      }
      this.draw(({ service, map }) => {
        if (!vehicles) return;
        if (frame === framed) return service.updateVehicles(map, vehicles());
        // with thousands of vehicles, each step takes a while, so each is a task of its own: the page, its vehicles,
        // and the view that shows them all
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
          const isFirst = framed === undefined;
          framed = frame;
          const chosen = this.chosen();
          if (!chosen || wasChosen) return service.fitBoundsForCluster(map);
          // the user has chosen a vehicle meanwhile, at first maybe before there was a map to show it
          if (isFirst) service.fitBounds(map, [chosen]);
        };
        void show().finally(tasks.add());
        onCleanup(() => (over = true));
      });
    });
  }

  /** Calls `act` with the map if it is ready. An effect that uses this runs again when the map opens. */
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
    const twoFingers = this.inPage() && this.phone;
    const map = service.loadMap(this.place().nativeElement, centre, clustered, clustered && tell, twoFingers);
    service.setInsets(map, this.insets(), false);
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

  /** Shows Google's map on the full screen, or ends that. */
  protected fill() {
    void (document.fullscreenElement ? document.exitFullscreen() : this.host.requestFullscreen());
  }

  protected switchMap() {
    this.satellite.update(on => !on);
  }
}
