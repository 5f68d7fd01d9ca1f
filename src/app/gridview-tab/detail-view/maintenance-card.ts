/*
 * Shows how many hours are left until a vehicle's next maintenance, next to its engine hours if it
 * has any. The vehicle's VIN drives the loading of the schedule, and the first row of the answer
 * gives the figure and its label. The same schedule can be loaded again by the retry button or by
 * the two hooks set up in the constructor. An empty schedule is reported to the parent.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { tap } from 'rxjs';
import { app } from '../../../environments/environment';
import { Icon } from '../../components/icon/icon';
import { engineHours } from '../../domain/hours';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Dialogs } from '../../services/dialogs';
import { load } from '../../services/load';
import { DigitsPipe, Texts, TextPipe } from '../../services/texts';
import { whenBack } from '../../services/while-shown';
import { WidgetsApi } from '../widgets/widgets-api';
import { onHoursDue } from '../../services/vehicle/hours-due';

/** When the vehicle's next maintenance is due, with a button that starts the count again. */
@Component({
  selector: 'app-maintenance-card',
  imports: [Icon, DigitsPipe, TextPipe],
  template: `
    <div class="card__head">
      <h2>{{ 'Maintenance' | t }}</h2>
      <button type="button" class="btn btn--s" (click)="openModal()">
        <app-icon name="arrow-clockwise" />{{ 'Reset' | t }}
      </button>
    </div>
    <dl class="facts">
      @if (hours(); as hours) {
        <div>
          <dd class="num">{{ hours.run | n }}</dd>
          <dt>{{ 'TOTAL HOURS(HH:MM)' | t }}</dt>
        </div>
        <div>
          <dd class="num">{{ hours.due | n }}</dd>
          <dt>{{ 'HRS DUE' | t }}</dt>
        </div>
      }
      <div>
        @if (schedule().state === 'failed') {
          <dd>
            <button type="button" class="link" (click)="schedule.again()">{{ 'Retry' | t }}</button>
          </dd>
        } @else {
          <dd class="num">{{ next() }}</dd>
        }
        <dt>{{ (late() ? 'Overdue' : 'Until next') | t }}</dt>
      </div>
    </dl>
  `,
  styles: `
    :host {
      display: block;
      padding: 12px 16px;
    }
    dl {
      display: flex;
      flex-wrap: wrap;
      gap: 4px 20px;
      margin-block-start: 2px;
    }
    dl div {
      display: flex;
      flex-direction: column;
    }
    dd {
      font: var(--type-figure);
      white-space: nowrap;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MaintenanceCard {
  private readonly api = inject(WidgetsApi);
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(Texts);

  readonly vehicle = input.required<LiveVehicleRecord>();
  /** No maintenance is planned for this vehicle. */
  readonly unplanned = output();

  protected readonly hours = computed(() => engineHours(this.vehicle(), app.entryPoint));
  /**
   * A computed text passes on a change only if the text differs. A new live record with the same
   * VIN therefore doesn't count as a change for the schedule.
   */
  private readonly vin = computed(() => this.vehicle().vin);
  protected readonly schedule = load(this.vin, vin =>
    this.api.maintenance(vin).pipe(
      tap(rows => {
        // Only an empty list means that nothing is planned. An answer of null sends no event, and
        // the card shows "--".
        if (rows?.length === 0) this.unplanned.emit();
      }),
    ),
  );
  /**
   * Only the first row counts. Without a value or a row this is undefined.
   */
  private readonly hoursLeft = computed(() => this.schedule().value?.[0]?.timeToNextMaintenance);
  /**
   * While nothing is loaded, `Number(undefined)` is NaN, which is not below 0, so the label stays
   * "Until next".
   */
  protected readonly late = computed(() => Number(this.hoursLeft()) < 0);
  protected readonly next = computed(() => {
    const hours = this.hoursLeft();
    const { t, n } = this.texts;
    if (hours === undefined) return '--';
    // The label already says that the time is over, so the minus sign goes: -5 gives "5 h" under
    // "Overdue", and 12 gives "12 h" under "Until next".
    return `${n(this.late() ? Math.abs(Number(hours)) : hours)} ${t('h')}`;
  });

  constructor() {
    // Both hooks receive the function itself, not its result, so that they can call it later.
    onHoursDue(this.vehicle, this.schedule.again);
    whenBack(this.schedule.again);
  }

  protected openModal() {
    // The dialog's code is imported when the button is pressed. Inside this method, `load` means
    // this import and hides the function that fetches the schedule.
    const load = () => import('../../mapview-tab/preventive-model/preventive-model.component');
    void this.dialogs.open(load, { vehicle: this.vehicle() });
  }
}
