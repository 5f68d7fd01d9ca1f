import { ChangeDetectionStrategy, Component, computed, inject, input, linkedSignal } from '@angular/core';
import { textOf } from '../../domain/text';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { onHoursDue } from '../../services/vehicle/hours-due';
import { WidgetsApi } from './widgets-api';

/** A maintenance that is due within so many hours is shown in orange. */
const SOON = 300;

/** The colour for the hours until the next maintenance. */
export function getColor(hours: number): string {
  if (hours < 0) return 'red';
  if (hours < SOON) return 'orange';
  return hours > SOON ? 'green' : 'black';
}

/** When the vehicle's next maintenance is due. If none is planned, a button plans the first one. */
@Component({
  selector: 'app-schedule-maintenance',
  imports: [DigitsPipe, TextPipe],
  template: `
    <span class="clip">{{ (late() ? 'Overdue maintenance' : 'Next maintenance') | t }}</span>
    @if (schedule().state === 'failed') {
      <button type="button" class="link" (click)="schedule.again()">{{ 'Retry' | t }}</button>
    } @else {
      <b class="num" [style.--color]="color()"
        >{{ hours() || '--' | n }}
        @if (hours()) {
          {{ 'h' | t }}
        }
      </b>
      @if (schedule().value?.length === 0 && scheduleData()) {
        <button type="button" class="btn btn--s" (click)="addData()">{{ 'Add' | t }}</button>
      }
    }
  `,
  styleUrl: './schedule-maintenance.component.scss',
  host: { class: 'tile' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduleMaintenanceComponent {
  private readonly api = inject(WidgetsApi);
  private readonly common = inject(CommonService);
  private readonly session = inject(Session);

  /** A vehicle's id. */
  readonly scheduleMaintenance = input<string>();
  private readonly vin = computed(() => this.scheduleMaintenance() ?? this.session.vehicle()?.vin ?? '');

  protected readonly schedule = load(this.vin, this.api.maintenance);
  private readonly maintenance = computed(() => this.schedule().value?.[0]?.timeToNextMaintenance);
  protected readonly color = computed(() => getColor(Number(this.maintenance())));
  protected readonly late = computed(() => Number(this.maintenance()) < 0);
  /** How long it is until the maintenance, or how long it is overdue. */
  protected readonly hours = computed(() => textOf(this.maintenance()).replace('-', ''));
  /** Whether the button that plans a maintenance is shown. It is hidden once it was pressed. */
  protected readonly scheduleData = linkedSignal({ source: this.vin, computation: () => true });

  constructor() {
    const fleet = inject(FleetStore);
    onHoursDue(() => fleet.vehicle(this.vin()), this.schedule.again);
  }

  protected async addData() {
    const vin = this.vin();
    this.scheduleData.set(false);
    const added = await answerOf(this.api.addMaintenance(vin), false);
    void this.common.presentToast(added ? 'Maintenance added successfully.' : 'Try again later.');
    if (vin !== this.vin()) return;
    if (added) this.schedule.again();
    else this.scheduleData.set(true);
  }
}
