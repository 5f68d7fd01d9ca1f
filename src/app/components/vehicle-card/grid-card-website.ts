/*
 * Derives the card's title, lead figure, facts and temperatures from one record, `commonData`. The
 * record and the app's entry point give the kind of asset, and the kind then picks the lead figure
 * and the facts. The clock of `Minute` is needed only for the age of the last report, which is
 * left out if the record belongs to another moment.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { app } from '../../../environments/environment';
import { workZoneNames } from '../../domain/live-record';
import { lookUp } from '../../domain/look-up';
import { ageOf } from '../../domain/report-age';
import { TOWED_ALONE } from '../../domain/status';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Minute } from '../../services/minute';
import { AddressLookup } from '../../services/vehicle/address-lookup';
import { DigitsPipe, NamePipe, TextPipe } from '../../services/texts';
import { Icon } from '../icon/icon';
import { Chip } from '../mark/mark';
import { Plate } from '../plate/plate';
import { Health } from './health';
import { Sensor } from './sensor';
import { type Figure, figuresOf, kindOf, leadOf, temperaturesOf } from './values';

/**
 * The keys are in capitals because `title` converts the icon before it looks it up: "Employee"
 * finds "Employee info". Icons that are not listed get "Vehicle Info".
 */
const TITLES: Record<string, string> = { EMPLOYEE: 'Employee info', ZOV: 'ZOV Info' };
/** Screens that show the vehicle at another moment than now. They write their name into the record's `type`. */
const MOMENTS: unknown[] = ['trackhistory', 'liveTracking'];

/** The chosen vehicle with live data. This card has more details than those in a list. */
@Component({
  selector: 'app-grid-card-website',
  imports: [Chip, DigitsPipe, Health, Icon, NamePipe, Plate, Sensor, TextPipe],
  templateUrl: './grid-card-website.html',
  styleUrl: './grid-card-website.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridCardWebsiteComponent {
  private readonly addresses = inject(AddressLookup);
  private readonly minute = inject(Minute);

  readonly commonData = input.required<LiveVehicleRecord>();

  /**
   * A template can't see the imports of its file, so the constant needs a field.
   */
  protected readonly towed = TOWED_ALONE;
  private readonly kind = computed(() => kindOf(this.commonData(), app.entryPoint));
  protected readonly title = computed(() => lookUp(TITLES, this.commonData().icon?.toUpperCase()) ?? 'Vehicle Info');
  protected readonly lead = computed(() => leadOf(this.commonData(), this.kind()));
  /**
   * A record without a `type` counts as now, since only the names in `MOMENTS` rule it out.
   */
  protected readonly now = computed(() => !MOMENTS.includes(this.commonData()['type']));
  protected readonly temperatures = computed(() => temperaturesOf(this.commonData()));
  /**
   * The facts keep this order: last report, its age, then those of the kind. A worker gets two
   * facts of its own in place of `figuresOf`, and for other kinds the hour meter is dropped. Empty
   * texts become undefined, so that a missing value has one form.
   */
  protected readonly facts = computed((): Figure[] => {
    const vehicle = this.commonData();
    const own =
      this.kind() === 'worker'
        ? [
            { label: 'Employee type', name: vehicle.vehicleModel },
            { label: 'Work zone', name: workZoneNames(vehicle) || undefined },
          ]
        : figuresOf(vehicle, this.kind()).filter(({ label }) => label !== 'Hour meter');
    // The age depends on the current minute as well as on the record. It is worked out in either
    // case, but listed only if `now()` holds.
    const difference = { label: 'Time difference', value: ageOf(vehicle, this.minute.now()) };
    return [
      { label: 'Last report', value: vehicle.timeStamp || undefined },
      ...(this.now() ? [difference] : []),
      ...own,
    ];
  });

  protected showLocation() {
    this.addresses.showLocation(this.commonData());
  }
}
