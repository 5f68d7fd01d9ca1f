import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { map } from 'rxjs';
import { isEmployee } from '../../domain/live-record';
import { localDay } from '../../domain/time';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { load } from '../../services/load';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { Blank } from '../answer/blank';
import { Late } from '../answer/late';
import { Donut } from '../chart/donut';
import { Mark } from '../mark/mark';
import { DaySummaryApi } from './day-summary-api';
import { dayParts } from './parts';

/** What a vehicle did yesterday, state by state. */
@Component({
  selector: 'app-day-summary',
  imports: [Blank, Late, Donut, Mark, TextPipe, DigitsPipe],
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
  /** Whose calendar says which day is yesterday. */
  readonly calendar = input(localDay);

  private readonly vin = computed(() => this.vehicle().vin);
  private readonly people = computed(() => isEmployee(this.vehicle()));
  protected readonly answer = load(this.vin, vin => {
    const yesterday = new Date();
    yesterday.setDate(yesterday.getDate() - 1);
    const day = this.calendar()(yesterday);
    return this.api.of(vin, day).pipe(map(rows => rows && { day, row: rows.at(0) }));
  });

  protected readonly row = computed(() => this.answer().value?.row);
  protected readonly parts = computed(() => {
    const row = this.row();
    return row && dayParts(row, this.people());
  });
  /** "412.0" is 412. People have none. */
  protected readonly odometer = computed(() => {
    const odometer = (!this.people() && this.row()?.odometer) || '';
    return odometer === '' || isNaN(+odometer) ? odometer : String(+odometer);
  });
  protected readonly date = computed(() => {
    const day = this.answer().value?.day;
    const locale = this.texts.lang() === 'ar' ? 'ar-u-ca-gregory-nu-arab' : 'en-GB';
    const format = { weekday: 'short', day: 'numeric', month: 'short', timeZone: 'UTC' } as const;
    return day && new Intl.DateTimeFormat(locale, format).format(new Date(day));
  });

  protected readonly duration = this.texts.duration;
}
