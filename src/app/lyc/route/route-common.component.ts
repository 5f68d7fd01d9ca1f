/*
 * Shows the bus trips as a register with a form, a delete command and two ways to a trip's stops.
 * schoolList turns the description into a register, `trips` then replaces the plate column's
 * value, and the template draws that register either bare or inside a sheet. Rows reach the server
 * through BusTripsApi, while forms and the list of stops open through Dialogs, which gets their
 * code by a dynamic import.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { FullPlate } from '../../components/plate/full-plate';
import { Plate } from '../../components/plate/plate';
import { RegisterView } from '../../components/register/register-view';
import { Sheet } from '../../components/sheet/sheet';
import type { RouteTripRecord } from '../../interfaces/school';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { available } from '../replies';
import { schoolList } from '../school-list';
import { BusTripsApi } from './bus-trips-api';

/**
 * Used twice: for the register's own blank text and in the plate cell, whose custom template has
 * to draw its blank itself.
 */
const BLANK = '---';

/** The trips of the school's buses, on a page of their own or in a dialog over a form that needs one. */
@Component({
  selector: 'app-route-common',
  imports: [FullPlate, GridCell, NgTemplateOutlet, Plate, RegisterView, Sheet],
  template: `
    <ng-template #list>
      <app-register [of]="trips">
        <ng-template gridCell="plateNo" let-trip>
          @if (trip.plateNo) {
            <app-plate size="s" [name]="trip.plateNo | fullPlate" />
          } @else {
            <span class="is-blank">{{ blank }}</span>
          }
        </ng-template>
      </app-register>
    </ng-template>
    @if (inPage()) {
      <ng-container [ngTemplateOutlet]="list" />
    } @else {
      <app-sheet heading="Route n Trip"><ng-container [ngTemplateOutlet]="list" /></app-sheet>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RouteCommonComponent {
  private readonly api = inject(BusTripsApi);
  private readonly dialogs = inject(Dialogs);
  /**
   * Supplies the plate's text for the list's column value. The exports made by schoolList read the
   * row's field directly and do not pass through it.
   */
  private readonly fleet = inject(FleetStore);

  /**
   * False by default, so a dialog gets the sheet with its heading without asking. The page that
   * has its own frame sets it to true.
   */
  readonly inPage = input(false);

  protected readonly blank = BLANK;
  /**
   * schoolList calls inject(), so it has to run while the component is being created, as a field
   * initializer does. It spreads this description over its defaults: the explicit undefined for
   * printTitle and keepsChoice therefore switches off the defaults, and leaving these lines out
   * would bring them back.
   */
  private readonly list = schoolList<RouteTripRecord>({
    title: 'Route & Trip report',
    read: () => this.api.trips(),
    id: trip => trip.tripId,
    namedBy: ['plateNo', 'tripName'],
    columns: [
      ['Plate No', 'plateNo'],
      ['Trip Name', 'tripName'],
      ['Route Type', 'routetype'],
      ['Trip Start Time', 'tripStarttime'],
      ['Trip End Time', 'tripEndtime'],
      ['Type', 'type'],
    ],
    // Called without a trip, it passes undefined and the form adds one. With a trip, available()
    // wraps the row, since the form treats a record without the mark as new.
    form: trip =>
      this.dialogs.open(() => import('./route-form.component'), { value: trip && available(trip) }, 'sheet'),
    picksAdded: true, // its stops are added next
    remove: { send: ([trip]) => this.api.deleteTrip(trip) },
    actions: [
      {
        label: 'Add bus stop',
        icon: 'map-pin',
        rests: true,
        newest: true,
        afterwards: 'nothing',
        // The value is the bare id, which makes the stop form add a stop. The whole trip goes
        // along for the note about its hours.
        run: ([trip]) =>
          this.dialogs.open(
            () => import('./route-addtional.component'),
            { value: trip.tripId, trip },
            'sheet my-custome-css',
          ),
      },
    ],
    button: {
      head: 'Action',
      label: 'Show Bus Stop',
      afterwards: 'nothing',
      // The button's argument goes to the dialog unchanged, without available() around it.
      run: value =>
        this.dialogs.open(() => import('./bus-stop/bus-stop.component'), { value }, 'sheet sheet--full bus-route-css'),
    },
    printTitle: undefined,
    keepsChoice: undefined,
    say: { blank: BLANK },
  });
  /** A plate is found and sorted by the language in which it is shown; exports have it as sent. */
  protected readonly trips = {
    ...this.list,
    columns: this.list.columns.map(column =>
      column.field === 'plateNo'
        ? { ...column, value: ({ plateNo }: RouteTripRecord) => this.fleet.plateOf(plateNo) }
        : column,
    ),
  };
}
