/*
 * Works out which kinds of figures a vehicle has and which of them is on show. The list of views
 * follows from the live record and the card menu, so it is worked out anew when either changes.
 * The user's pick is held apart from that list, and the view on show is settled from both. The
 * result also stands in the host's `data-view` attribute.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { DaySummary, hasDaySummary } from '../../components/day-summary/day-summary';
import { Gauges } from '../../components/generator/gauges';
import { Segment } from '../../components/segment/segment';
import { temperatureSensors } from '../../domain/card-height';
import { GENERATOR } from '../../domain/generator';
import { isEmployee } from '../../domain/live-record';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { ScheduleMaintenanceComponent } from '../widgets/schedule-maintenance.component';
import { TemperatureGridViewComponent } from '../widgets/temperature-grid-view.component';
import { TempratureRangeComponent } from '../widgets/temprature-range.component';
import WeekOdometerComponent from '../widgets/week-odometer.component';

/** Figures of the vehicle's last days. It opens with the view that suits the type of vehicle best. */
@Component({
  selector: 'app-vehicle-days',
  imports: [
    DaySummary,
    Gauges,
    NgTemplateOutlet,
    ScheduleMaintenanceComponent,
    Segment,
    TemperatureGridViewComponent,
    TempratureRangeComponent,
    TextPipe,
    WeekOdometerComponent,
  ],
  templateUrl: './vehicle-days.html',
  styleUrl: './vehicle-days.scss',
  host: { '[attr.data-view]': 'view()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleDays {
  private readonly session = inject(Session);

  readonly vehicle = input.required<LiveVehicleRecord>();

  protected readonly vin = computed(() => this.vehicle().vin);
  /**
   * The order matters, because the first entry is the view that opens by default: a generator with
   * a day summary gets Generator, Yesterday and Last 7 Days, and starts with Generator. An
   * employee with none of the other views gets an empty list, which leaves `view` undefined.
   */
  protected readonly views = computed(() => {
    const vehicle = this.vehicle();
    return [
      ...(vehicle.icon === GENERATOR ? ['Generator'] : []),
      ...(hasDaySummary(vehicle, this.session.cardMenu()) ? ['Yesterday'] : []),
      ...(isEmployee(vehicle) ? [] : ['Last 7 Days']),
      ...(temperatureSensors(vehicle) === 'some' ? ['Temperature'] : []),
    ];
  });
  /**
   * Kept even while a vehicle lacks the view, so the pick comes back with the next vehicle that
   * has it.
   */
  protected readonly chosen = signal('');
  /** The view that the user has chosen, as long as the next vehicles have it too. */
  protected readonly view = computed(() => (this.views().includes(this.chosen()) ? this.chosen() : this.views()[0]));
}
