/*
 * Lists the stops of one trip in a register and draws the same stops on a map. The register loads
 * them through stops.read, which also stores a successful answer in the read signal; pins, places,
 * the popup and the lines are derived from that signal. Loading the list again, for example after
 * a deletion, therefore updates the map as well.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { tap } from 'rxjs';
import { MapPopup } from '../../../components/map/map-popup';
import { MapView, type OpenMap } from '../../../components/map/map-view';
import { FullPlate } from '../../../components/plate/full-plate';
import { Plate } from '../../../components/plate/plate';
import type { Register } from '../../../components/register/register';
import { RegisterView } from '../../../components/register/register-view';
import { Sheet } from '../../../components/sheet/sheet';
import type { BusStopRecord, RouteTripRecord } from '../../../interfaces/school';
import { Dialogs } from '../../../services/dialogs';
import { LAYER } from '../../../services/map/map-adapter';
import { DigitsPipe } from '../../../services/texts';
import { available } from '../../replies';
import { BusTripsApi } from '../bus-trips-api';
import { linesOf, pinsOf } from './way';

/** The stops of a trip as a list, with a map. */
@Component({
  selector: 'app-bus-stop',
  imports: [DigitsPipe, FullPlate, MapPopup, MapView, Plate, RegisterView, Sheet],
  templateUrl: './bus-stop.component.html',
  styleUrl: './bus-stop.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class BusStopComponent {
  private readonly api = inject(BusTripsApi);
  private readonly dialogs = inject(Dialogs);

  /**
   * A required input throws if it is read before it is set, so the register below reads it inside
   * its functions and not while the fields are set up.
   */
  readonly value = input.required<RouteTripRecord>();

  protected readonly stops: Register<BusStopRecord> = {
    title: 'Bus Stop',
    printTitle: 'Parent Details',
    read: () =>
      this.api.stops(this.value().tripId).pipe(
        tap(stops => {
          // An empty list is an answer too and clears the map; null is skipped.
          if (stops) this.read.set(stops);
        }),
      ),
    id: stop => stop.stopPointId,
    namedBy: ['stopName'],
    columns: [
      { head: 'Arrival Time', field: 'arrivalTime', asWritten: true },
      { head: 'Bus Stop', field: 'stopName', asWritten: true },
    ],
    // The form tells its two uses apart by value: a marked copy of the stop to change it, or the
    // bare trip id to add a stop to this trip.
    form: stop =>
      this.dialogs.open(
        () => import('../route-addtional.component'),
        { value: stop ? available(stop) : this.value().tripId, trip: this.value() },
        'sheet my-custome-css',
      ),
    remove: { send: ([stop]) => this.api.deleteStop(stop) },
    say: {
      blank: '----',
      pickToDelete: 'Please select a row to delete',
      sure: 'Delete ',
      lost: 'Are you sure you want to delete?',
    },
  };

  /** The stops of the last successful answer. If loading fails, the map keeps them, as the list does. */
  private readonly read = signal<readonly BusStopRecord[]>([]);
  protected readonly pins = computed(() => pinsOf(this.read()));
  /** All positions as one text. The map fits the stops into view again only if this has changed. */
  protected readonly places = computed(() =>
    this.pins()
      .map(({ lat, lng }) => `${lat},${lng}`)
      .join(' '),
  );
  protected readonly map = signal<OpenMap | null>(null);

  protected readonly clicked = signal<string | undefined>(undefined);
  /**
   * Pins carry the stop's id as text, hence the String in the comparison. Pins and stops come from
   * the same signal, so a pin that is found has its stop. If the clicked stop is gone after a
   * reload, no pin matches and the result is undefined.
   */
  protected readonly told = computed(() => {
    const pin = this.pins().find(({ vin }) => vin === this.clicked());
    return (
      pin && {
        at: { lat: pin.lat, lng: pin.lng },
        stop: this.read().find(({ stopPointId }) => String(stopPointId) === pin.vin)!,
      }
    );
  });

  constructor() {
    effect(() => {
      // The map and the stops may come in either order. Both signals are read outside untracked,
      // so a change of either one draws the lines again.
      const open = this.map();
      const lines = linesOf(this.read());
      // Signals that the map service reads while drawing must not become triggers of this effect.
      untracked(() => {
        // The old lines have to go first, or those to a deleted stop would remain beside the new
        // ones.
        open?.service.clearLayers(open.map, [LAYER.shapes]);
        for (const line of lines) open?.service.createLine(open.map, line);
      });
    });
  }
}
