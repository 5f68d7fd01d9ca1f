import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Plate } from '../../components/plate/plate';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { Sheet } from '../../components/sheet/sheet';
import type { RouteTripRecord } from '../../interfaces/school';
import { Dialogs } from '../../services/dialogs';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { available } from '../replies';
import { BusTripsApi } from './bus-trips-api';

const BLANK = '---';
const COLUMNS = [
  { head: 'Plate No', field: 'plateNo' },
  { head: 'Trip Name', field: 'tripName' },
  { head: 'Route Type', field: 'routetype' },
  { head: 'Trip Start Time', field: 'tripStarttime' },
  { head: 'Trip End Time', field: 'tripEndtime' },
  { head: 'Type', field: 'type' },
] as const;

/** The trips of the school's buses: on a page of their own, or in a dialog over a form that needs one. */
@Component({
  selector: 'app-route-common',
  imports: [GridCell, NgTemplateOutlet, Plate, RegisterView, Sheet],
  template: `
    <ng-template #list>
      <app-register [of]="trips">
        <ng-template gridCell="plateNo" let-trip>
          @if (trip.plateNo) {
            <app-plate size="s" [name]="trip.plateNo" />
          } @else {
            <span class="is-blank">{{ blank }}</span>
          }
        </ng-template>
      </app-register>
    </ng-template>
    @if (inPage()) {
      <ng-container [ngTemplateOutlet]="list" />
    } @else {
      <app-sheet title="Route n Trip"><ng-container [ngTemplateOutlet]="list" /></app-sheet>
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

  readonly inPage = input(false);

  protected readonly blank = BLANK;
  protected readonly trips: Register<RouteTripRecord> = {
    title: 'Route & Trip report',
    read: () => this.api.trips(),
    id: trip => trip.tripId,
    columns: COLUMNS.map(column => ({ ...column, asWritten: true })),
    form: trip =>
      this.dialogs.open(() => import('./route-form.component'), { value: trip && available(trip) }, 'sheet'),
    remove: { send: ([trip]) => this.api.deleteTrip(trip) },
    actions: [
      {
        label: 'Add bus stop',
        icon: 'map-pin',
        rests: true,
        keeps: true,
        run: ([trip]) =>
          this.dialogs.open(() => import('./route-addtional.component'), { value: trip.tripId }, 'sheet'),
      },
    ],
    button: {
      head: 'Action',
      label: 'Show Bus Stop',
      keeps: true,
      run: value =>
        this.dialogs.open(() => import('./bus-stop/bus-stop.component'), { value }, 'sheet sheet--full bus-route-css'),
    },
    exports: COLUMNS.map(({ head, field }) => ({ head, value: trip => trip[field] })),
    exportsAll: true,
    say: {
      blank: BLANK,
      pickToDelete: 'Please select a row to delete',
      sure: 'Delete ',
      lost: 'Are you sure you want to delete?',
    },
  };
}
