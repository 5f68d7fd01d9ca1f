/*
 * Shows one vehicle's hand-marked trips, ended or running, and starts new ones. The vehicle comes
 * from the grid, the session or the user's pick; its VIN and the chosen kind form the question
 * that `trips` loads. A new trip goes from `custom` through `startTrip` to a dialog or sheet, and
 * the shared `NewTrips` tells afterwards whether the list must turn to the running trips. That
 * same service holds the VINs whose last start is in doubt, until a list of running trips arrives.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, linkedSignal } from '@angular/core';
import { of, tap } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { Icon } from '../../components/icon/icon';
import { PlateCombo } from '../../components/plate-list/plate-combo';
import { Plate } from '../../components/plate/plate';
import { Segment } from '../../components/segment/segment';
import { TripCardComponent } from '../../components/trip-card/trip-card.component';
import { type TripKind, TripsApi } from '../../components/trip-card/trips-api';
import { tripFromNow } from '../../components/trip-card/written-trips';
import { PickVehicle } from '../../components/vehicle-page/pick-vehicle';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { addressParam } from '../../services/address-param';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { Texts, TextPipe } from '../../services/texts';
import { whenShownAgain, whileShown } from '../../services/while-shown';
import { NewTrips } from '../new-trips';

const MINUTE_MS = 60_000;
/** In the page's address: the user chooses the vehicle on this page. */
export const ANY_VEHICLE = 'All';
/** The kinds of trips, with the names that users see. */
const KINDS = { inactive: 'Ended trips', active: 'Running trips' } as const satisfies Record<TripKind, string>;

/** The trips of one vehicle that users have marked by hand, with a button for a new one. */
@Component({
  selector: 'app-rir-trip-summary',
  imports: [Blank, Icon, Late, Plate, PlateCombo, Segment, TextPipe, TripCardComponent, PickVehicle],
  templateUrl: './rir-trip-summary.component.html',
  styleUrl: './rir-trip-summary.component.scss',
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RirTripSummaryComponent {
  private readonly api = inject(TripsApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly newTrips = inject(NewTrips);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly type = addressParam('type');
  protected readonly fleet = inject(FleetStore);
  protected readonly phone = inject(AppPlatform).phone;

  /** Whether it stands in the grid, beside the vehicle's card. */
  readonly vinGrid = input(false);
  readonly gridLiveChange = input<LiveVehicleRecord>();

  private readonly filterValue = computed(() => (this.vinGrid() ? 'vin' : this.type()));
  protected readonly any = computed(() => this.filterValue() === ANY_VEHICLE);
  /**
   * A change of the filter drops the pick, so a vehicle chosen under "All" doesn't come back
   * later.
   */
  private readonly picked = linkedSignal<string, LiveVehicleRecord | null>({
    source: this.filterValue,
    computation: () => null,
  });
  /**
   * Under "All" only the pick counts, and it is null until the user chooses. Otherwise the grid's
   * vehicle goes before the session's.
   */
  protected readonly vehicle = computed(() =>
    this.any() ? this.picked() : (this.gridLiveChange() ?? this.session.vehicle()),
  );
  private readonly vin = computed(() => this.vehicle()?.vin);

  protected readonly kindNames = Object.values(KINDS);
  protected readonly kindName = computed(() => KINDS[this.tripType()]);
  /** The kind of trips that is shown. Another vehicle begins with its ended trips. */
  protected readonly tripType = linkedSignal<string | undefined, TripKind>({
    source: this.vin,
    // The source is the VIN, not the record: a fresh record of the same vehicle leaves the chosen
    // kind alone.
    computation: () => 'inactive',
  });
  private readonly question = computed(() => ({ vin: this.vin(), kind: this.tripType() }));
  protected readonly trips = load(this.question, ({ vin, kind }) => {
    // Without a vehicle there is nothing to ask the server, so the list is simply empty.
    if (!vin) return of([]);
    const list = this.api.list(kind, vin);
    // Ended trips can't show whether a doubtful trip is running, so they leave the mark in place.
    if (kind === 'inactive') return list;
    return list.pipe(
      tap(trips => {
        // Null, a list that didn't come, keeps the mark. An empty list is truthy and removes it:
        // the server has answered that nothing runs.
        if (trips) this.newTrips.unsure.delete(vin);
      }),
    );
  });

  constructor() {
    whenShownAgain(this.trips.again);
    // a running trip gets longer
    whileShown(() => {
      // The kind is read at every tick, so one timer serves both kinds and passes over the ended
      // trips.
      const timer = setInterval(() => this.tripType() === 'active' && this.trips.again(), MINUTE_MS);
      return () => clearInterval(timer);
    });
  }

  protected chooseKind(name: string) {
    // The segment hands over the name that users see, not the key: "Running trips" gives 'active',
    // any other name 'inactive'.
    this.tripType.set(name === KINDS.active ? 'active' : 'inactive');
  }

  protected choose(vehicle: LiveVehicleRecord) {
    // The session alone would not do: under "All" `vehicle` reads only `picked`.
    this.session.choose(vehicle);
    this.picked.set(vehicle);
  }

  /** Asks whether the new trip begins now, or has its times entered. */
  protected async custom() {
    const { t } = this.texts;
    // Taken before the first question, so the trip stays with this vehicle even if another is
    // chosen while a dialog is open. A vehicle must be there by now.
    const vin = this.vin()!;
    const kind = await this.common.ask({
      header: t('Do you want Custom OR Manual'),
      message: t('Click to Close'),
      buttons: ['Custom', 'Manual'],
      light: true,
    });
    if (kind) await this.startTrip(kind, vin);
  }

  private async startTrip(kind: 'Custom' | 'Manual', vin: string) {
    // Keeps the value from before the dialogs. If it is still the same afterwards, as after
    // "Cancel", no trip was begun and the list stays as it is.
    const { begun } = this.newTrips;
    if (kind === 'Manual') await this.dialogs.open(() => import('../manual-trip/manual-trip'), { vin }, 'sheet');
    else await this.startNow(vin);
    // Setting 'active' when it is already shown would change nothing and so load nothing; that
    // case needs `again`.
    if (this.newTrips.begun === begun) return;
    // also after a lost answer: if the trip runs all the same, nobody must start a second one
    if (this.tripType() === 'active') this.trips.again();
    else this.tripType.set('active');
  }

  private async startNow(vin: string) {
    const { t } = this.texts;
    const answer = await this.common.ask({
      header: t('Are you sure?'),
      message: t('It will start a new trip'),
      buttons: ['Cancel', 'Ok'],
    });
    // The start time is taken only after "Ok", so time spent on the questions doesn't count
    // towards the trip.
    if (answer === 'Ok') await this.newTrips.add(tripFromNow(vin, new Date()));
  }

  protected showDays() {
    void this.dialogs.open(
      () => import('../../tavrel/odometer-history/odometer-history.page'),
      { vin: this.vin() },
      'sheet',
    );
  }
}
