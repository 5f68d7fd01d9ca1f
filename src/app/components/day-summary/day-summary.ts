/*
 * Loads yesterday's summary of the vehicle and derives from it the times in each state and the
 * date above them. The answer keeps the requested day next to its row, and the other values are
 * computed from that pair. When the day turns, the request is repeated.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { map } from 'rxjs';
import { isEmployee } from '../../domain/live-record';
import { lookUp } from '../../domain/look-up';
import { timesOf } from '../../domain/state-times';
import { dayAfter } from '../../domain/time';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { load } from '../../services/load';
import { Texts, TextPipe } from '../../services/texts';
import { whenDayTurns } from '../../services/while-shown';
import { Blank } from '../answer/blank';
import { Late } from '../answer/late';
import { StateTimes } from '../state-times/state-times';
import { DaySummaryApi } from './day-summary-api';

/**
 * Whether there is a summary for this vehicle. Types with card actions of their own, such as cold stores, have none.
 */
export const hasDaySummary = (vehicle: LiveVehicleRecord, cardMenu: Readonly<Record<string, unknown>> | null) =>
  isEmployee(vehicle) || lookUp(cardMenu, vehicle.icon) === undefined;

/** How long the vehicle was in each state yesterday. */
@Component({
  selector: 'app-day-summary',
  imports: [Blank, Late, StateTimes, TextPipe],
  templateUrl: './day-summary.html',
  styleUrl: './day-summary.scss',
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DaySummary {
  private readonly api = inject(DaySummaryApi);
  private readonly texts = inject(Texts);

  readonly vehicle = input.required<LiveVehicleRecord>();
  readonly form = input<'tiles' | 'rows'>('tiles');

  private readonly vin = computed(() => this.vehicle().vin);
  protected readonly people = computed(() => isEmployee(this.vehicle()));
  protected readonly answer = load(this.vin, vin => {
    // Worked out inside the callback, so that a repeated request after midnight asks for the new
    // yesterday.
    const day = dayAfter(new Date(), -1);
    // An empty list still gives the day, with an undefined row, so the date can be shown without a
    // summary. A missing list is passed on as it is.
    return this.api.of(vin, day).pipe(map(rows => rows && { day, row: rows.at(0) }));
  });

  protected readonly row = computed(() => this.answer().value?.row);
  /**
   * Without a row, `timesOf` gets an empty record instead of undefined.
   */
  protected readonly times = computed(() => timesOf(this.row() ?? {}, this.people()));
  protected readonly date = computed(() => {
    const day = this.answer().value?.day;
    // Names the calendar and the digits, because the defaults for Arabic differ between regions
    // and browsers.
    const locale = this.texts.lang() === 'ar' ? 'ar-u-ca-gregory-nu-arab' : 'en-GB';
    // A date without a time is read as midnight UTC. Formatted in a zone west of it, it would show
    // the day before.
    const format = { weekday: 'short', day: 'numeric', month: 'short', timeZone: 'UTC' } as const;
    return day && new Intl.DateTimeFormat(locale, format).format(new Date(day));
  });

  constructor() {
    whenDayTurns(this.answer.again);
  }
}
