import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  untracked,
  viewChild,
} from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { MapPopup } from '../../components/map/map-popup';
import { MapView } from '../../components/map/map-view';
import { Segment } from '../../components/segment/segment';
import { GridviewCardComponent } from '../../components/vehicle-card/vehicle-card';
import { placeOf } from '../../domain/place';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { Device } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { whileShown } from '../../services/while-shown';
import { ClickedPoint } from './clicked-point';
import { coveredMap } from './covered';
import { Drawing } from './drawing';
import { LegCards } from './leg-cards';
import { LoadedTrack } from './loaded-track';
import { MarkSwitches } from './mark-switches';
import { PERIODS } from './periods';
import { Playback } from './playback';
import { PlaybackBar } from './playback-bar';
import { PointPopup } from './point-popup';
import { RouteAlerts } from './route-alerts';
import { RouteFile } from './route-file';
import { TrackOptions } from './track-options';
import { TrackShare } from './track-share';
import { TripReport } from './trip-report';
import { TripsCard } from './trips-card';
import { WorkZones } from './work-zones';

/** What can be opened beside the map. Alerts and report belong to one period. */
const PANELS = [
  { name: 'legs', title: 'Legs', icon: 'path' },
  { name: 'marks', title: 'Markers', icon: 'map-pin' },
  { name: 'report', title: 'Trip report', icon: 'list', ofPeriod: true },
  { name: 'alerts', title: 'Alerts', icon: 'bell', ofPeriod: true, own: true },
] as const;
type Panel = (typeof PANELS)[number];

/** Where one vehicle went: the one in `gridLiveChange`, on a desktop's own page any of the fleet, else the chosen one. */
@Component({
  selector: 'app-rir-trackhistory',
  imports: [
    ...[Blank, GridviewCardComponent, Icon, LegCards, MapPopup, MapView, MarkSwitches, PlaybackBar, PointPopup],
    ...[RouteAlerts, Segment, TextPipe, TripReport, TripsCard],
  ],
  templateUrl: './rir-trackhistory.component.html',
  styleUrl: './rir-trackhistory.component.scss',
  providers: [LoadedTrack, TrackOptions, Playback, WorkZones, Drawing, ClickedPoint, RouteFile, TrackShare],
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RirTrackhistoryComponent {
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);
  protected readonly clicked = inject(ClickedPoint);
  protected readonly drawing = inject(Drawing);
  protected readonly file = inject(RouteFile);
  protected readonly loaded = inject(LoadedTrack);
  protected readonly options = inject(TrackOptions);
  protected readonly playback = inject(Playback);
  protected readonly share = inject(TrackShare);
  protected readonly phone = inject(Device).phone;
  protected readonly periods = PERIODS;

  readonly gridLiveChange = input<LiveVehicleRecord>();

  /** A desktop's own page offers the fleet, without suspended vehicles. */
  protected readonly offered = computed(() =>
    this.phone || this.gridLiveChange() || this.loaded.shared()
      ? undefined
      : this.fleet.list().filter(({ warrantyExpiry }) => !warrantyExpiry),
  );
  /** Of the offered ones; at first the first. */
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

  protected readonly panels = PANELS.filter(panel => !(this.loaded.shared() && 'own' in panel));
  protected readonly panel = linkedSignal<{ period: unknown; cards: readonly unknown[] }, Panel | null>({
    source: () => ({ period: this.loaded.period(), cards: this.options.cards() }),
    computation: ({ period, cards }, before) => {
      const open = before?.value ?? null;
      const outdated = open && 'ofPeriod' in open && period !== before?.source.period;
      // legs show themselves where nothing else does
      return open && !outdated ? open : cards.length ? PANELS[0] : null;
    },
  });

  /** Where a share link's map begins. */
  protected readonly centre = (this.loaded.shared() && placeOf(this.session.vehicle() ?? {})) || undefined;
  private readonly sheet = viewChild.required<ElementRef<HTMLElement>>('sheet');
  private readonly bar = viewChild.required<PlaybackBar, ElementRef<HTMLElement>>(PlaybackBar, { read: ElementRef });
  protected readonly covered = coveredMap(
    this.phone ? this.sheet : this.bar,
    () => !!this.panel() && !this.gridLiveChange(), // in the grid too little would be left
  );

  constructor() {
    effect(() => {
      const vehicle = this.vehicle();
      untracked(() => {
        this.loaded.vehicle.set(vehicle);
        if (this.gridLiveChange()) this.loaded.choice.set('Today');
      });
    });
    // a playback that nobody sees waits
    whileShown(() => () => this.playback.pause());
  }
}
