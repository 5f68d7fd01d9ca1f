/*
 * Asks for the start and the end of a trip and sends it as a new one. The form checks the times,
 * and on saving they are combined with the vehicle's `vin` and passed to `NewTrips`. That service
 * shows no toast here but returns the outcome and its text for the form.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { FieldOf } from '../../components/field/entry';
import { FieldTable } from '../../components/record-form/field-table';
import { type Faults, recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { tripByHand, type TripTimes } from '../../components/trip-card/written-trips';
import { TextPipe } from '../../services/texts';
import { NewTrips } from '../new-trips';

const FIELDS: readonly FieldOf<TripTimes>[] = [
  { key: 'fromdate', title: 'From Date and Time', label: 'From Date', kind: 'date', required: true, half: true },
  { key: 'fromtime', label: 'From Time', kind: 'time', required: true, half: true },
  { key: 'todate', title: 'To Date and Time', label: 'To Date', kind: 'date', required: true, half: true },
  { key: 'totime', label: 'To Time', kind: 'time', required: true, half: true },
];

/** The form for the start and the end of a trip. The dialog closes with true once the trip is saved. */
@Component({
  selector: 'app-manual-trip',
  imports: [FieldTable, RecordForm, TextPipe],
  template: `
    <app-record-form #frame heading="Are you sure?" action="Ok" [form]="form">
      <p>{{ 'It will start a new trip' | t }}</p>
      <app-field-table [form]="form" />
      <button foot type="button" class="btn btn--l" (click)="frame.leave()">{{ 'Cancel' | t }}</button>
    </app-record-form>
  `,
  styles: `
    p {
      margin-block-end: 20px;
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ManualTrip {
  private readonly newTrips = inject(NewTrips);
  readonly vin = input.required<string>();

  /**
   * The check compares texts, which works because dates begin with the year and times have leading
   * zeros: '2026-10-19 06:00' sorts before '2026-10-19 22:00' and is refused as its end. Equal
   * times pass. An incomplete end gives no error there, as the fields are marked as required.
   */
  protected readonly form = recordForm<TripTimes>({
    record: () => ({ fromdate: '', fromtime: '', todate: '', totime: '' }),
    fields: () => FIELDS,
    check: endFault,
    adds: () => true,
    // `vin` may only be read within this function. A required input has no value yet while the
    // fields of the class are set up, and reading it then throws an error.
    save: times => this.newTrips.send(tripByHand(this.vin(), times)),
  });
}

/** The error if a trip ends before it begins. */
export const endFault = ({ fromdate, fromtime, todate, totime }: TripTimes): Faults<TripTimes> =>
  todate && totime && `${todate} ${totime}` < `${fromdate} ${fromtime}`
    ? { todate: 'The end must be after the start.' }
    : {};
