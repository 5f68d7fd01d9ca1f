/*
 * Shows the live data of one vehicle on a card with two tabs, and opens the dialog that restarts
 * its maintenance count. The values are computed from the vehicle input, so a new record from the
 * parent updates them together. The kind steers the rest: it decides whether there is a lead value
 * and which facts liveFacts picks. Each fact then becomes display text in text().
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { app } from '../../../environments/environment';
import { Late } from '../../components/answer/late';
import { Gauges } from '../../components/generator/gauges';
import { GeneratorAlarmComponent } from '../../components/generator/generator-alarm.component';
import { GeneratorBus, GeneratorGroups } from '../../components/generator/generator-tables';
import { Icon } from '../../components/icon/icon';
import { Segment } from '../../components/segment/segment';
import { VehicleAddress } from '../../components/vehicle-address/vehicle-address';
import { kindOf, leadOf } from '../../components/vehicle-card/values';
import { VehicleHead } from '../../components/vehicle-head/vehicle-head';
import { VehicleSwitch } from '../../components/vehicle-switch/vehicle-switch';
import { generatorTables } from '../../domain/generator';
import { hoursDue, totalHours } from '../../domain/hours';
import { popupKind } from '../../domain/live-record';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { PlaceLinks } from '../../services/vehicle/place-links';
import { Session } from '../../services/session';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { type LiveFact, liveFacts } from './live-facts';
import { NearbyVehicles } from './nearby-vehicles';

/**
 * The literal types let selectedTab accept these two strings and no others.
 */
const TABS = ['LIVE DATA', 'NEARBY'] as const;

/** The live card of the vehicle that was clicked on the map, with a list of the nearest vehicles. */
@Component({
  selector: 'app-vehicle-overview',
  imports: [
    DigitsPipe,
    Gauges,
    GeneratorAlarmComponent,
    GeneratorBus,
    GeneratorGroups,
    Icon,
    Late,
    NearbyVehicles,
    Segment,
    TextPipe,
    VehicleAddress,
    VehicleHead,
    VehicleSwitch,
  ],
  templateUrl: './vehicle-overview.component.html',
  styleUrl: './vehicle-overview.component.scss',
  host: { class: 'card card--float' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleOverviewComponent {
  private readonly dialogs = inject(Dialogs);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  protected readonly fleet = inject(FleetStore);
  protected readonly links = inject(PlaceLinks);
  /** On a phone, the card says how old its data is. On a desktop, the list beside it says so. */
  protected readonly phone = inject(AppPlatform).phone;

  readonly vehicle = input.required<LiveVehicleRecord>();
  readonly closed = output();

  protected readonly tabs = TABS;
  protected readonly selectedTab = signal<(typeof TABS)[number]>('LIVE DATA');

  /**
   * Depends on a setting in the session's details and on the vehicle's icon; a missing icon counts
   * as an empty string.
   */
  protected readonly kind = computed(() =>
    popupKind(this.session.details().rvkmapmodelpopup, this.vehicle().icon ?? ''),
  );
  /** The first value on the card. Generators have dials instead. */
  protected readonly lead = computed(() =>
    this.kind() === 'gauge' ? undefined : leadOf(this.vehicle(), kindOf(this.vehicle(), app.entryPoint)),
  );
  protected readonly facts = computed(() => liveFacts(this.vehicle(), this.kind(), app.entryPoint));
  protected readonly hours = computed(() => totalHours(this.vehicle()));
  protected readonly due = computed(() => hoursDue(this.vehicle()));
  protected readonly tables = computed(() => generatorTables(this.vehicle()));

  /**
   * Translates the value, then passes it through n for its digits, and adds the translated unit
   * after a space: 12.6 with the unit 'V' gives '12.6 V' where t and n change nothing. A named
   * value skips both steps and gets no unit.
   */
  protected text({ value, unit, named }: LiveFact): string {
    // Tested one by one and not by truth, because 0 and false are real values and must not turn
    // into '--'.
    if (value === undefined || value === null || value === '') return '--';
    // Taken off their object, these functions are called without a receiver, so they must not rely
    // on this.
    const { t, n, splitNameArabic } = this.texts;
    const text = splitNameArabic(String(value));
    return named ? text : n(t(text)) + (unit ? ` ${t(unit)}` : '');
  }

  protected openModal() {
    // The import sits in a function, so the dialog's code is requested only when that function is
    // called.
    const load = () => import('../preventive-model/preventive-model.component');
    // Hands over the record of this moment. The dialog looks up newer data by its vin.
    void this.dialogs.open(load, { vehicle: this.vehicle() });
  }
}
