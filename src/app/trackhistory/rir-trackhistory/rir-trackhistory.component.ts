import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Wait } from '../../components/answer/wait';
import { MapPanel } from '../../components/map/map-panel';
import { MapPopup } from '../../components/map/map-popup';
import { MapView } from '../../components/map/map-view';
import { narrowHost } from '../../components/map/narrow';
import { Segment } from '../../components/segment/segment';
import { GridviewCardComponent } from '../../components/vehicle-card/vehicle-card';
import { placeOf } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { task } from '../../services/tasks';
import { TextPipe } from '../../services/texts';
import { whenDayTurns, whileShown } from '../../services/while-shown';
import { ClickedPoint } from './clicked-point';
import { Drawing } from './drawing';
import { LinkedPeriod } from './linked-period';
import { LoadedTrack } from './loaded-track';
import { TRACK_PERIODS } from './periods';
import { Playback } from './playback';
import { PlaybackBar } from './playback-bar';
import { PointPopup } from './point-popup';
import { TrackOptions } from './track-options';
import { TrackPanels } from './track-panels';
import { TripsCard } from './trips-card';
import { WorkZones } from './work-zones';

/** The height of a screen that has room for the track above an open sheet. */
const LEAST_PX = 660;
/** In a narrower pane, the track has no room between the trips and an open panel. */
const BETWEEN_PX = 800;

/**
 * Where a vehicle has driven: the one in `gridLiveChange`, or else the chosen one. On a page of its own, a desktop
 * offers all vehicles.
 */
@Component({
  selector: 'app-rir-trackhistory',
  imports: [
    Blank,
    MapPanel,
    GridviewCardComponent,
    LinkedPeriod,
    MapPopup,
    MapView,
    PlaybackBar,
    PointPopup,
    Segment,
    TextPipe,
    TrackPanels,
    TripsCard,
    Wait,
  ],
  templateUrl: './rir-trackhistory.component.html',
  styleUrl: './rir-trackhistory.component.scss',
  providers: [LoadedTrack, TrackOptions, Playback, WorkZones, Drawing, ClickedPoint],
  host: {
    '[class.on-phone]': 'phone',
    '[class.lying]': 'phone && !narrow()',
    '[class.narrow]': '!phone && narrow()',
    '[class.tight]': '!phone && !narrow() && !!gridLiveChange() && tight()',
    '(keydown.escape)': 'panels().panel.set(null)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RirTrackhistoryComponent {
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);
  protected readonly clicked = inject(ClickedPoint);
  protected readonly drawing = inject(Drawing);
  protected readonly loaded = inject(LoadedTrack);
  protected readonly playback = inject(Playback);
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly narrow = this.drawing.narrow;
  protected readonly tight = narrowHost(BETWEEN_PX);
  protected readonly periods = TRACK_PERIODS;

  readonly gridLiveChange = input<LiveVehicleRecord>();

  /** The vehicles to choose from on a desktop's own page. Suspended ones are left out. */
  protected readonly offered = computed(() =>
    this.phone || this.gridLiveChange() || this.loaded.shared()
      ? undefined
      : this.fleet.list().filter(({ warrantyExpiry }) => !warrantyExpiry),
  );
  /** The vehicle that is chosen there. At first it is the first one. */
  protected readonly chosen = linkedSignal<readonly LiveVehicleRecord[] | undefined, string | undefined>({
    source: this.offered,
    computation: (offered, before) => before?.value ?? offered?.[0]?.vin,
  });
  private readonly vehicle = computed(
    () => {
      if (!this.offered()) return this.gridLiveChange() ?? this.session.vehicle();
      return this.fleet.vehicle(this.chosen() ?? '') ?? null;
    },
    { equal: (a, b) => a?.vin === b?.vin },
  );

  /**
   * Whether a phone's sheet is open. Folded, it only shows the playback. It begins so on a small phone, where the track
   * would otherwise be tiny.
   */
  protected readonly showSwipeModal = signal(!this.phone || innerHeight >= LEAST_PX);
  protected toggleView = () => this.showSwipeModal.update(open => !open);

  /** The place at which the map of a shared track begins. */
  protected readonly centre = (this.loaded.shared() && placeOf(this.session.vehicle() ?? {})) || undefined;
  protected readonly panels = viewChild.required(TrackPanels);

  constructor() {
    effect(() => {
      const vehicle = this.vehicle();
      if (!vehicle) return; // a vehicle that has left the fleet keeps its track on the screen
      untracked(() => {
        this.loaded.vehicle.set(vehicle);
        if (this.gridLiveChange()) this.loaded.choice.set('Today');
      });
    });
    whenDayTurns(() => this.loaded.turnDay());
    afterRenderEffect(() => {
      this.panels().panel();
      this.showSwipeModal();
      void untracked(() => this.makeRoom());
    });
    // pauses the playback when the user leaves the page
    whileShown(() => () => this.playback.pause());
  }

  /** Keeps what the user looks at clear of a panel that opens: a popup, or else the whole track. */
  private async makeRoom() {
    await task();
    const popup = !this.phone && this.clicked.popup();
    if (popup)
      this.clicked.popup.set({ ...popup, at: { ...popup.at } }); // a new place: the map moves until it is in view
    else this.drawing.makeRoom();
  }
}
