/*
 * Shows three counts for the records in the people input. Each entry of COUNTERS pairs a label
 * with a counting function; the template translates the label, calls the function with the current
 * list and formats the result.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { DigitsPipe, TextPipe } from '../../services/texts';

type People = readonly Pick<LiveVehicleRecord, 'status' | 'vehicleModel'>[];

/**
 * Either spelling counts. A missing vehicleModel is compared as '' and matches neither.
 */
const EMERGENCY = ['Emergency_workers', 'Emergency-workers'];

/** The counts above the list of employees. */
const COUNTERS = {
  'Emergency worker': people => people.filter(({ vehicleModel }) => EMERGENCY.includes(vehicleModel ?? '')).length,
  Absentees: people => people.filter(({ status }) => status === 'No Transmission').length,
  // Not the sum of the two above: an emergency worker with the status 'No Transmission' is counted
  // in all three.
  Total: people => people.length,
} satisfies Record<string, (people: People) => number>;

@Component({
  selector: 'app-workforce',
  imports: [DigitsPipe, TextPipe],
  template: `
    @for (counter of counters; track counter[0]) {
      <span
        >{{ counter[0] | t }} <b class="num">{{ counter[1](people()) | n }}</b></span
      >
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 2px 16px;
      padding: 0 14px 6px;
      font: var(--type-label);
      color: var(--text-2);
    }
    b {
      font-weight: 600;
      color: var(--text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Workforce {
  readonly people = input.required<People>();
  /**
   * Keeps the order in which the keys are written, which is thus the order on the screen.
   */
  protected readonly counters = Object.entries(COUNTERS);
}
