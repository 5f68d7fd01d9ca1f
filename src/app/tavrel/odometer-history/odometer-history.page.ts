/*
 * Lists the distance driven per day for one vehicle. The input `vin` decides the frame: with it
 * the list appears in a sheet, without it on a page that falls back on the session's vehicle. Both
 * frames draw the same `days` template, so a change there affects both. `asked` holds the id and
 * drives both the plate and the loading of the distances.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { of } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { NoVehicle } from '../../components/no-vehicle/no-vehicle';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import { DayDistances } from '../../services/vehicle/day-distances';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenDayTurns } from '../../services/while-shown';

/** How far a vehicle drove on each day: in a dialog about the given vehicle, or on a page about the chosen one. */
@Component({
  selector: 'app-odometer-history',
  imports: [Blank, NgTemplateOutlet, NoVehicle, PageFrame, Plate, Sheet, DigitsPipe, TextPipe],
  template: `
    @if (vin()) {
      <app-sheet heading="Distance per day"><ng-container *ngTemplateOutlet="days" /></app-sheet>
    } @else {
      <app-frame heading="Distance per day" back="/tabs/gridview/All">
        @if (asked()) {
          <section class="card"><ng-container *ngTemplateOutlet="days" /></section>
        } @else {
          <app-no-vehicle />
        }
      </app-frame>
    }
    <ng-template #days>
      @let answer = details();
      @if (vehicle(); as vehicle) {
        <app-plate size="l" [name]="vehicle.plateNo" />
      }
      @if (answer.value?.length) {
        <ol class="num">
          @for (day of answer.value; track day.date) {
            <li>
              <bdi>{{ day.date | n }}</bdi>
              <span
                ><b
                  ><bdi>{{ day.odometer | n }}</bdi></b
                >
                {{ 'km' | t }}</span
              >
            </li>
          }
        </ol>
      } @else {
        <app-blank [answer]="answer" (again)="details.again()" />
      }
    </ng-template>
  `,
  styleUrl: './odometer-history.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OdometerHistoryPage {
  private readonly distances = inject(DayDistances);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);

  /** The vehicle's id, if it opens as a dialog. */
  readonly vin = input<string>();

  /**
   * The given id wins over the session's vehicle. The empty text stands for no vehicle: the page
   * then shows the hint instead of the list.
   */
  protected readonly asked = computed(() => this.vin() ?? this.session.vehicle()?.vin ?? '');
  /**
   * If the fleet does not hold the asked id, the plate shows the chosen vehicle, while the
   * distances are still loaded for the asked id.
   */
  protected readonly vehicle = computed(() => this.fleet.vehicle(this.asked()) ?? this.fleet.chosen());
  /**
   * Without an id, an empty list is the answer and the distances are not asked for.
   */
  protected readonly details = load(this.asked, vin => (vin ? this.distances.of(vin) : of([])));

  constructor() {
    // The rows belong to calendar days, so a page left open past midnight would otherwise show an
    // old list. This is the same `again` that the blank answer calls for a retry.
    whenDayTurns(this.details.again);
  }
}
