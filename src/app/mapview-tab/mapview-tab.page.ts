import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  Injector,
  PendingTasks,
  signal,
  untracked,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { app } from '../../environments/environment';
import { Late } from '../components/answer/late';
import { Cover } from '../components/cover/cover';
import { Drawer } from '../components/drawer/drawer';
import { FilterPane } from '../components/grid-filter/filter-pane';
import { Icon } from '../components/icon/icon';
import { ToolButton } from '../components/icon/tool-button';
import { MapPanel } from '../components/map/map-panel';
import { MapView, type OpenMap } from '../components/map/map-view';
import { PageFrame } from '../components/page-frame/page-frame';
import { Search } from '../components/search/search';
import { StatusBar, type StatusCountEntry } from '../components/status-bar/status-bar';
import { NoneFound } from '../components/vehicle-list/none-found';
import { GridSortComponent } from '../components/vehicle-list/sort-menu';
import { VehicleList } from '../components/vehicle-list/vehicle-list';
import type { Position } from '../domain/place';
import { isWorkforce } from '../domain/product-mode';
import type { LiveVehicleRecord } from '../interfaces/live';
import { addressParam } from '../services/address-param';
import { CommonService } from '../services/common.service';
import { Dialogs } from '../services/dialogs';
import { ALL_VEHICLES, FleetSelection, HANDED_OVER } from '../services/fleet-selection';
import { FleetStore } from '../services/fleet-store';
import { load } from '../services/load';
import { Network } from '../services/platform/network';
import { AppPlatform } from '../services/platform/platform';
import { Screens } from '../services/screens';
import { ServerTest } from '../services/server/server-test';
import { Session } from '../services/session';
import { task } from '../services/tasks';
import { DigitsPipe, TextPipe } from '../services/texts';
import { whenAlerted } from '../services/vehicle/new-alerts';
import { positionOf } from '../services/vehicle/vehicle-marker';
import { lastingEffect, whenBack, whenDayTurns, whenShownAgain, whileShown } from '../services/while-shown';
import { inTurn } from '../shared-mod/in-turn';
import { FilterState } from './filter/filter-state';
import { MapFilter } from './filter/map-filter';
import { MapState, NONE_TICKED } from './map-state';
import { isDrawable } from './markers';
import { MapviewApi } from './mapview-api';
import { VehicleOverviewComponent } from './vehicle-overview/vehicle-overview.component';
import { Workforce } from './workforce/workforce';

const REDRAW_MS = 30_000;
const ALERTS = '/tabs/alerts/All';

/** The whole fleet on a map, with a list. */
@Component({
  selector: 'app-mapview-tab',
  imports: [
    Cover,
    MapPanel,
    DigitsPipe,
    Drawer,
    FilterPane,
    GridSortComponent,
    Icon,
    Late,
    MapFilter,
    MapView,
    NgTemplateOutlet,
    NoneFound,
    PageFrame,
    RouterLink,
    Search,
    StatusBar,
    TextPipe,
    ToolButton,
    VehicleList,
    Workforce,
    VehicleOverviewComponent, // loaded with the first click on a vehicle
  ],
  templateUrl: './mapview-tab.page.html',
  styleUrl: './mapview-tab.page.scss',
  providers: [MapState, FilterState],
  host: { '(keydown.escape)': 'close()', '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MapviewTabPage {
  private readonly api = inject(MapviewApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly injector = inject(Injector);
  private readonly network = inject(Network);
  private readonly server = inject(ServerTest);
  private readonly session = inject(Session);
  private readonly tasks = inject(PendingTasks);
  private readonly type = addressParam('type');
  protected readonly filter = inject(FilterState);
  protected readonly fleet = inject(FleetStore);
  protected readonly selection = inject(FleetSelection);
  protected readonly state = inject(MapState);
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly workforce = computed(() => isWorkforce(app.entryPoint));
  protected readonly bellAddress = inject(Screens).leads(ALERTS) ? ALERTS : null;

  /** The page is drawn first, then its list. */
  protected readonly turn = inTurn();
  protected readonly map = signal<OpenMap | null>(null);
  /** The number of today's alerts of the whole fleet. */
  protected readonly alerts = load(() => this.api.todayAlerts());

  /** Whether a phone's list is pulled up over the map. */
  protected readonly listOpen = signal(false);
  /** The vehicle in the popup, with its live data. */
  protected readonly overview = computed(() => {
    const clicked = this.state.clicked();
    return clicked && this.fleet.current(clicked);
  });
  protected readonly place = computed(() => {
    const vehicle = this.overview();
    return vehicle && isDrawable(vehicle) ? positionOf(vehicle) : null;
  });

  constructor() {
    whenShownAgain(() => {
      this.alerts.again();
      this.redraw();
    });
    whenBack(() => this.redraw()); // or vehicles would stand where they were before the pause until the next turn
    whenDayTurns(this.alerts.again);
    whenAlerted(() => {
      this.alerts.again();
      return true;
    });
    // "Map view" in the menu chooses all vehicles, too
    effect(() => {
      if (this.selection.status() === ALL_VEHICLES) untracked(() => this.state.showAll());
    });
    effect(() => {
      if (this.fleet.state() === 'failed') untracked(() => this.explainFailure());
    });
    effect(() => {
      if (!this.overview()) untracked(() => this.close()); // somebody has deleted the vehicle
    });
    lastingEffect(onCleanup => {
      const clicked = this.state.clicked();
      if (clicked) onCleanup(untracked(() => this.fleet.follow(clicked)));
    });
    whileShown(() => {
      this.enter();
      const turns = setInterval(() => this.redraw(), REDRAW_MS);
      return () => {
        clearInterval(turns);
        this.close();
        if (this.phone) this.filter.open.set(false);
      };
    });
  }

  private enter() {
    this.fleet.catchUp();
    if (this.type() === HANDED_OVER) this.selection.choose(HANDED_OVER);
    this.state.picked.set(NONE_TICKED);
    this.filter.enter();
    this.state.showAll();
  }

  private redraw() {
    const followed = this.state.redraw();
    const open = this.map();
    if (followed && open) open.service.setCenter(open.map, followed);
  }

  private explainFailure() {
    if (!this.network.online()) return; // the app's frame already says that there is no network
    this.server.isRunning().subscribe(running => {
      const message = 'Sorry for the inconvenience please try after some time';
      if (!running) void this.common.presentAlert('Server maintenance error', message);
    });
  }

  protected changeGridView({ type, count }: StatusCountEntry) {
    this.state.picked.set(NONE_TICKED);
    if (!count) return void this.common.presentToast("You didn't have any vehicle to show");
    this.selection.choose(type);
    if (type === ALL_VEHICLES) this.state.showAll();
  }

  protected searchVehicle(text: string) {
    this.state.search.set(text);
    this.state.showAll();
  }

  /** Opens the live card of a vehicle that was clicked on the map. Moves the map only if the vehicle is out of view. */
  protected popUp(vehicle: LiveVehicleRecord | string) {
    if (typeof vehicle === 'object') this.open(vehicle, ({ service, map }, at) => service.reveal(map, at));
  }
  /** Shows a vehicle of the list on the map, and opens its live card. */
  protected find(vehicle: LiveVehicleRecord) {
    this.open(vehicle, ({ service, map }, at) => service.fitBounds(map, [at]));
  }
  private open(drawn: LiveVehicleRecord, look: (open: OpenMap, at: Position) => void) {
    const vehicle = this.fleet.vehicle(drawn.vin) ?? drawn; // the vehicle may have moved since the map was drawn
    this.session.choose(vehicle);
    this.state.clicked.set(vehicle);
    if (this.phone) this.filter.open.set(false); // the filter's panel would lie over the card
    const open = this.map();
    if (!open || !isDrawable(vehicle)) return;
    // first draw the card, then move the map: only then does the map know what the card covers
    const rendered = new Promise<void>(resolve => afterNextRender(() => resolve(), { injector: this.injector }));
    this.tasks.run(() => rendered.then(task).then(() => look(open, positionOf(vehicle))));
  }
  protected close() {
    this.state.clicked.set(null);
  }

  protected gridview = () =>
    this.dialogs.open(() => import('./hired-vehicles/hired-vehicles'), {}, 'sheet sheet--wide');
}
