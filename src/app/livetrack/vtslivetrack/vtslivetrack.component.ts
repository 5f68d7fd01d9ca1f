import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { map, merge, type Subscription } from 'rxjs';
import { Wait } from '../../components/answer/wait';
import { MapPanel } from '../../components/map/map-panel';
import { homeOf, MapView, type OpenMap } from '../../components/map/map-view';
import { narrowHost } from '../../components/map/narrow';
import { placeOf, type Position } from '../../domain/place';
import { TOWED_ALONE } from '../../domain/status';
import type { LiveSocketReply } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { Markers } from '../../services/vehicle/markers';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { stored } from '../../services/stored';
import { TextPipe } from '../../services/texts';
import { lastingEffect, whileShown } from '../../services/while-shown';
import { FollowedMarker } from './followed-marker';
import { lastPlace, lastReport } from './last-report';
import { LiveCard } from './live-card';
import type { PartialVehicle } from './live-values';
import { Replay } from './replay';

/**
 * Follows one vehicle on a map that also shows its live values: the vehicle in `gridLiveChange`, or else the chosen
 * one.
 */
@Component({
  selector: 'app-vtslivetrack',
  imports: [MapPanel, LiveCard, MapView, TextPipe, Wait],
  template: `
    <app-map (ready)="map.set($event)" />
    @if (gone()) {
      <p class="card card--float" role="status">{{ 'This vehicle was deleted' | t }}</p>
    } @else if (vehicle(); as vehicle) {
      @if (heard() && !place()) {
        <p class="card card--float" role="status">{{ 'This vehicle has no position yet' | t }}</p>
      }
      @if (cardView() && !awaited()) {
        <app-live-card
          [mapPanel]="phone ? 'bottom' : narrow() ? 'top' : 'start'"
          [vehicle]="vehicle"
          [place]="place()"
        />
      }
    }
    @if (history.waits() || awaited()) {
      <app-wait />
    }
  `,
  styleUrl: './vtslivetrack.component.scss',
  providers: [Replay],
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class VtslivetrackComponent {
  private readonly fleet = inject(FleetStore);
  private readonly markers = inject(Markers);
  private readonly session = inject(Session);
  private readonly home = stored('defaultLocation');
  protected readonly history = inject(Replay);
  protected readonly phone = inject(AppPlatform).phone;

  /** The vehicle to follow. Its id is enough: the other values come with its first report. */
  readonly gridLiveChange = input<PartialVehicle>();
  /** Live data from a host that gets its own, with the odometer in kilometres. */
  readonly liveTrackChanging = input<LiveSocketReply>();
  /** Whether the card with the live values lies over the map. */
  readonly cardView = input(true);
  /** The vehicle's record whenever it begins to follow another one. */
  readonly gridView = output<PartialVehicle>();

  private readonly picked = computed<PartialVehicle | null>(() => this.gridLiveChange() ?? this.session.vehicle(), {
    equal: (a, b) => a?.vin === b?.vin,
  });
  protected readonly vehicle = lastReport(this.picked);
  protected readonly place = lastPlace(this.vehicle);
  /** Whether there is a report of the vehicle. Every report has a status; before the first one, parents have only the id. */
  protected readonly heard = computed(() => this.vehicle()?.status !== undefined);
  /** Whether the first report is on its way. If it doesn't come, the card says so. */
  protected readonly awaited = computed(
    () => !!this.vehicle() && !this.heard() && this.fleet.live().state !== 'failed',
  );
  /** Whether the vehicle was deleted. A parent, or a host with its own live data, has no list of all vehicles. */
  protected readonly gone = computed(() => {
    const vehicle = this.heard() && this.session.kind() === 'fleet' && !this.liveTrackChanging() && this.vehicle();
    return !!vehicle && !this.fleet.current(vehicle);
  });
  private readonly picture = computed(() => {
    const { status = '', icon = '' } = this.vehicle() ?? {};
    return this.markers.pin({ status, icon }, status === 'Towed' ? TOWED_ALONE : undefined);
  });

  protected readonly map = signal<OpenMap | null>(null);
  private readonly view = viewChild.required(MapView);
  protected readonly narrow = narrowHost();

  private readonly seen = signal(false);
  private marker?: FollowedMarker;
  private replay?: Subscription;
  private unfollow = () => {};

  constructor() {
    whileShown(() => {
      this.seen.set(true);
      return () => this.seen.set(false);
    });
    effect(() => {
      if (this.picked()) this.gridView.emit({ ...untracked(this.vehicle)!, type: 'liveTracking' });
    });
    lastingEffect(() => {
      const followed = this.seen() ? this.picked() : null;
      untracked(() => this.follow(followed));
    });

    let before: string | undefined;
    effect(() => {
      const open = this.map();
      const vin = this.picked()?.vin;
      if (!open || !vin) return;
      untracked(() => this.draw(open, !!before));
      before = vin;
    });
    inject(DestroyRef).onDestroy(() => {
      this.follow(null);
      this.rest();
    });
    afterRenderEffect(() => {
      const picture = this.picture();
      this.marker?.show(picture);
    });
    afterRenderEffect(() => {
      this.view().insets();
      this.marker?.uncover();
    });
    merge(this.fleet.frames, toObservable(this.liveTrackChanging))
      .pipe(takeUntilDestroyed())
      .subscribe(frame => this.hear(frame));
  }

  /** The server reports only one vehicle more often, so the new vehicle is requested before the old one is given up. */
  private follow(vehicle: PartialVehicle | null) {
    const end = this.unfollow;
    this.unfollow = vehicle ? this.fleet.follow(vehicle) : () => {};
    end();
  }

  /**
   * Begins at the last known place. If the user has changed to another vehicle, shows where that one has just driven.
   */
  private draw(open: OpenMap, changed: boolean) {
    this.rest();
    const marker = new FollowedMarker(open, this.picture());
    this.marker = marker;
    const place = this.place();
    if (!place) return open.service.setCenter(open.map, homeOf(this.home()));
    marker.put(place);
    if (!changed) return;
    marker.jump(place);
    const play = (at: Position, turn: number) => (turn ? marker.send(at, this.glides()) : marker.jump(at));
    this.replay = this.history.places(this.vehicle()!).pipe(map(play)).subscribe();
  }

  private rest() {
    this.replay?.unsubscribe();
    this.marker?.end();
  }

  private hear(frame: LiveSocketReply | undefined) {
    const report = frame?.liveDatas?.[this.picked()?.vin ?? ''];
    if (!report) return;
    this.replay?.unsubscribe();
    this.vehicle.set(report);
    const place = placeOf(report);
    if (place) this.marker?.send(place, this.glides());
  }

  /**
   * Whether the marker moves steadily. It jumps while the page is out of view, and if the user has asked for reduced
   * motion.
   */
  private glides = () => this.seen() && !matchMedia('(prefers-reduced-motion: reduce)').matches;
}
