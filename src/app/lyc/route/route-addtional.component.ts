/*
 * Lets the user enter a bus stop's name and arrival time and sends them to the server. The `value`
 * input chooses the path: a trip's id leads to addStop, a marked stop record to updateStop. For a
 * marked stop, the row read through storedRow fills the form and is also passed along with the
 * update. The answer becomes both the form's result and the message to the user.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { withSeconds } from '../../domain/time';
import type { BusStopRecord, RouteTripRecord } from '../../interfaces/school';
import { answerOf } from '../../services/answer-of';
import { load } from '../../services/load';
import { AS_WRITTEN } from '../as-written';
import type { Available } from '../replies';
import { BusTripsApi, type StopEntries } from './bus-trips-api';

const PLACE: FieldOf<StopEntries> = {
  key: 'stopName',
  label: 'Bus Stop',
  kind: 'choice',
  required: 'Choose a bus stop.',
};
const TIME: FieldOf<StopEntries> = { key: 'arrivalTime', label: 'Arrival Time', kind: 'time', required: true };

/** "06:30:00" as "06:30". */
const withoutSeconds = (time: string) => time.replace(/(?<=:\d\d):\d\d$/, '');

/**
 * The keys are the possible results of answerOf in save(), where 'away' is the fallback passed to
 * it.
 */
const CHANGED = {
  done: 'Updated successfully.',
  refused: 'Please check the values.',
  away: 'Try again later.',
};

/** Adds a stop to the given trip. If it gets a stop that is marked as available, changes that one. */
@Component({
  selector: 'app-route-addtional',
  imports: [RecordForm],
  template: `<app-record-form [heading]="old() ? 'Edit bus stop' : 'Add bus stop'" [form]="form" />`,
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RouteAddtionalComponent {
  private readonly api = inject(BusTripsApi);

  readonly value = input<RouteTripRecord['tripId'] | Available<BusStopRecord>>();
  /** The trip of the stop. The server takes no arrival outside of its hours. */
  readonly trip = input<RouteTripRecord>();
  /**
   * A plain trip id and a record without the mark both give undefined, which makes the form an
   * adding one.
   */
  protected readonly old = computed(() => {
    const value = this.value();
    return typeof value === 'object' && value.submit === 'available' ? value : undefined;
  });

  private readonly places = load(this.api.stopNames);
  /**
   * There is no note until both times are known. With "6:30" and "07:30:00" it reads "The trip
   * runs from 6:30 to 07:30."
   */
  private readonly hours = computed(() => {
    const { tripStarttime: from, tripEndtime: to } = this.trip() ?? {};
    return from && to ? `The trip runs from ${withoutSeconds(from)} to ${withoutSeconds(to)}.` : undefined;
  });
  /**
   * Stops are read per trip, so whoever passes a marked stop must set `trip` as well: the `!`
   * would fail without it. The row is identified by its stopPointId.
   */
  private readonly stored = storedRow<BusStopRecord>(
    this.old,
    () => this.api.stops(this.trip()!.tripId),
    'stopPointId',
  );
  protected readonly form = recordForm<StopEntries>({
    stored: this.stored,
    // Only the two editable fields are picked, so the id and the mark stay out of the entries. A
    // new stop starts at 00:00:00.
    record: () => {
      const { stopName = '', arrivalTime = '00:00:00' } = this.stored() ?? {};
      return { stopName, arrivalTime };
    },
    fields: () => [
      { ...PLACE, choices: this.places },
      { ...TIME, note: this.hours() },
    ],
    save: async ({ stopName, arrivalTime }) => {
      const stop = { stopName, arrivalTime: withSeconds(arrivalTime) };
      const value = this.value();
      // Read once before the request, so the branch and the row sent with the update are the same.
      const old = this.stored();
      if (old) {
        const result = await answerOf(this.api.updateStop(stop, old), 'away');
        return { done: result === 'done', tell: CHANGED[result] };
      }
      // Here `value` is normally the trip's id. An object is no id, so undefined is passed
      // instead. Unlike a change, adding has one message for a refusal and for no answer.
      const added = this.api.addStop(stop, typeof value === 'object' ? undefined : value);
      const saved = (await answerOf(added, 'away')) === 'done';
      return { done: saved, tell: saved ? ' Added successfully.' : 'Please check the values.' };
    },
  });
}
