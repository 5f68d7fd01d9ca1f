import { computed, effect, inject, Injectable, linkedSignal, signal, untracked } from '@angular/core';
import { map, NEVER } from 'rxjs';
import { placesOf, type TrackedPoint } from '../../domain/track';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { stored } from '../../services/stored';
import { Texts } from '../../services/texts';
import { TrackLoader } from '../../services/vehicle/track-loader';
import { linkedPeriod, type PeriodName, periodOf, type TrackPeriod, type TripRangeRow } from './periods';
import { TrackApi } from './track-api';

export type TimedPoint = TrackedPoint & { time: Date };

/** A vehicle's track within a period, the oldest point first. */
interface Track extends TrackPeriod {
  vin: string;
  points: readonly TimedPoint[];
}

const isTimed = (point: TrackedPoint): point is TimedPoint => !!point.time;

/**
 * The track on the screen. Phones and share links load the whole period. On other devices the period is split into
 * trips, and the user chooses one of them.
 */
@Injectable()
export class LoadedTrack {
  private readonly api = inject(TrackApi);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly loader = inject(TrackLoader);
  private readonly texts = inject(Texts);
  /** Whether the page was opened by a share link, which is about a fixed period. */
  readonly shared = inject(Session).shared;
  private readonly tripwise = inject(AppPlatform).desktop && !this.shared();

  readonly vehicle = signal<LiveVehicleRecord | null>(null);
  /** The vehicle's name as it is now. */
  readonly plateNo = computed(() => {
    const vehicle = this.vehicle();
    return vehicle && (this.fleet.vehicle(vehicle.vin) ?? vehicle).plateNo;
  });
  readonly choice = signal<PeriodName>('Today');
  private readonly round = signal(0);
  /** What is searched for. It is a new object for each search, because "today" ends a bit later each time. */
  private readonly search = computed(() => {
    this.round();
    return { vin: this.vehicle()?.vin, period: this.shared() ? sharedPeriod() : periodOf(this.choice(), new Date()) };
  });
  readonly searched = computed(() => this.search().period);
  /** The search that began because the day has turned. Nobody asked for it, so there is no message if it finds nothing. */
  private unasked?: object;
  private isUnasked = () => untracked(this.search) === this.unasked;

  readonly trips = load(this.search, ({ vin, period }) =>
    this.tripwise && vin && period ? this.api.trips(vin, period) : NEVER,
  );
  private readonly rows = computed(() => this.trips().value);
  /** The trip on the screen: it stays there when the day turns. */
  readonly trip = linkedSignal<readonly TripRangeRow[] | undefined, TripRangeRow | undefined>({
    source: this.rows,
    computation: (rows, before) => (this.isUnasked() && before?.value) || rows?.[0],
  });

  /** The period of the route, the alerts, the report and the file. Null until the trips have loaded. */
  readonly period = computed((): TrackPeriod | null => {
    const searched = this.searched();
    const trip = this.trip();
    if (!searched || !this.vehicle() || (this.tripwise && !this.rows() && !trip)) return null;
    return trip ? { from: trip.from ?? searched.from, to: trip.to ?? searched.to } : searched;
  });
  private readonly asked = computed(() => {
    const period = this.period();
    return period && (!this.tripwise || this.trip()) ? { vin: this.vehicle()!.vin, ...period } : null;
  });
  readonly answer = load(this.asked, asked =>
    asked
      ? this.loader
          .points(asked.vin, asked.from, asked.to)
          .pipe(map((points): Track | null => points && { ...asked, points: points.filter(isTimed) }))
      : NEVER,
  );
  readonly track = computed(() => this.answer().value);
  readonly places = computed(() => placesOf(this.track()?.points ?? []));

  /** Whether the track is loading. */
  readonly waits = computed(() => !!this.asked() && this.answer().state === 'loading');

  constructor() {
    effect(() => {
      if (this.rows()?.length === 0 && !this.isUnasked())
        untracked(() => void this.common.presentAlert('No data', 'Data not available'));
    });
    effect(() => {
      if (!this.track() || this.places().length || this.isUnasked()) return;
      const { t } = this.texts;
      untracked(() => void this.common.presentAlert(t('No data'), t('No data available')));
    });
  }

  /** Loads the trips of the new day after midnight, or a phone's track, if the period is "today" or "yesterday". */
  turnDay() {
    if (this.shared() || !['Today', 'Yesterday'].includes(this.choice())) return;
    this.round.update(round => round + 1);
    this.unasked = untracked(this.search);
  }

  /** Loads the track again. A period such as "today" then ends now. */
  again() {
    const listed = !!this.rows()?.length;
    if (!listed) this.round.update(round => round + 1);
    (this.tripwise && !listed ? this.trips : this.answer).again();
  }
}

function sharedPeriod() {
  return linkedPeriod(`${stored('fromDate')()}#${stored('toDate')()}`);
}
