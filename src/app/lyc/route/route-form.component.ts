/*
 * Lets the user enter a bus trip and saves it through saveTrip, as a new one or over an existing
 * one. A record marked as available is looked up among the trips through storedRow, and the row
 * found fills the form. The entries pass check() before save() sends them. The id of the stored
 * row decides whether the server is asked to change or to add, and which messages apply.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Choices, FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { minutesOf } from '../../domain/hours';
import { withSeconds } from '../../domain/time';
import type { RouteTripRecord } from '../../interfaces/school';
import { answerOf } from '../../services/answer-of';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { Texts } from '../../services/texts';
import { AS_WRITTEN } from '../as-written';
import type { Available } from '../replies';
import { BusTripsApi, type TripEntries } from './bus-trips-api';

/**
 * A reader may answer null instead of a list, so code that maps the choices has to let null
 * through.
 */
type Lists = Record<'plates' | 'routeNames' | 'tripTypes', () => Observable<Choices | null>>;

/** The form's fields. `list` is the name of the list to choose from. */
const FIELDS: readonly (FieldOf<TripEntries> & { list?: keyof Lists })[] = [
  { key: 'plateNo', label: 'Plate No', kind: 'choice', list: 'plates', required: 'Choose a plate.' },
  { key: 'tripName', label: 'Trip Name', required: 'Enter a name.' },
  { key: 'routetype', label: 'Route Name', kind: 'choice', list: 'routeNames', required: 'Choose a route.' },
  { key: 'type', label: 'Trip Type', kind: 'choice', list: 'tripTypes', required: 'Choose a type.' },
  { key: 'tripStarttime', label: 'Trip Start Time', kind: 'time', required: true, half: true },
  { key: 'tripEndtime', label: 'Trip End Time', kind: 'time', required: true, half: true },
];

/**
 * Used only for a change. The keys are the possible results of answerOf, with 'away' as the
 * fallback given to it.
 */
const CHANGED = {
  done: 'Updated succesfully',
  refused: 'Please check the values',
  away: 'Try again later',
};

/** Adds a bus trip, or changes the given one if it is marked as available. */
@Component({
  selector: 'app-route-form',
  imports: [RecordForm],
  template: `<app-record-form [heading]="old() ? 'Edit trip' : 'Add trip'" [form]="form" />`,
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RouteFormComponent {
  private readonly api = inject(BusTripsApi);
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);

  readonly value = input<Available<RouteTripRecord>>();
  /**
   * A record without the mark counts as new even if it has a tripId, so that id is never sent.
   */
  protected readonly old = computed(() => (this.value()?.submit === 'available' ? this.value() : undefined));

  /**
   * Has to stand above `fields`, whose initializer looks up its readers here.
   */
  private readonly lists: Lists = {
    routeNames: this.api.routeNames,
    tripTypes: this.api.tripTypes,
    // Plates become pairs of value and label. The `&&` passes null on instead of calling map on
    // it.
    plates: () => this.api.plates().pipe(map(plates => plates && plates.map(plate => this.vehicle(plate)))),
  };
  /**
   * Swaps the name in `list` for loaded choices, so `list` itself does not reach the form. A field
   * without one, such as tripName, passes as it is.
   */
  private readonly fields = FIELDS.map(({ list, ...field }) =>
    list ? { ...field, choices: load(this.lists[list]) } : field,
  );

  private readonly stored = storedRow<RouteTripRecord>(this.old, this.api.trips, 'tripId');
  protected readonly form = recordForm<TripEntries>({
    stored: this.stored,
    // Picks the six editable fields, which keeps tripId and the mark out of what is later sent as
    // the trip. With no stored row, each starts as an empty string.
    record: () => {
      const {
        routetype = '',
        plateNo = '',
        type = '',
        tripName = '',
        tripStarttime = '',
        tripEndtime = '',
      } = this.stored() ?? {};
      return { routetype, plateNo, type, tripName, tripStarttime, tripEndtime };
    },
    fields: () => this.fields,
    // Only an earlier end is a fault: 6:30 to 06:15 is stopped, while equal times pass.
    check: ({ tripStarttime: from, tripEndtime: to }) =>
      minutesOf(to)! < minutesOf(from)! ? { tripEndtime: 'It ends before it begins.' } : {},
    save: async (trip, changed) => {
      // if the user has not changed a time, it is sent back exactly as it came
      const time = (key: 'tripStarttime' | 'tripEndtime') =>
        changed.includes(key) ? withSeconds(trip[key]) : trip[key];
      // Overrides both times after the spread. If only the end was edited to 07:45, it goes out as
      // 07:45:00 and a start of 6:30 stays 6:30.
      const entered = { ...trip, tripStarttime: time('tripStarttime'), tripEndtime: time('tripEndtime') };
      // Read before the request and kept, so the id sent and the choice of message afterwards rest
      // on the same row.
      const old = this.stored();
      const result = await answerOf(this.api.saveTrip(entered, old?.tripId), 'away');
      const saved = result === 'done';
      if (old) return { done: saved, tell: CHANGED[result] };
      return { done: saved, tell: saved ? 'Added successfully' : 'Please check the values' };
    },
  });

  /** The choice for a vehicle. The server only sends its English name, and the fleet knows the Arabic one. */
  private vehicle(value: string) {
    // Only the label is translated. The value stays the plate as the server sent it, so that is
    // what a saved trip contains.
    const { n, splitNameArabic } = this.texts;
    return { value, label: n(splitNameArabic(this.fleet.plateOf(value))) };
  }
}
