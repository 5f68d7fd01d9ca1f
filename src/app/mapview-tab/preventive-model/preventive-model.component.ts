/*
 * Offers a form for an hour meter reading and a password, and has the maintenance count restarted
 * once the password matches. The reading offered comes from the record passed in, while the hours
 * due and the value sent as reset come from the fleet's newer record of the same vin. Saving
 * checks the password first, then calls reset(), whose boolean decides both the message and
 * whether the form is done.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { Field } from '../../components/field/field';
import { Plate } from '../../components/plate/plate';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { hoursDue, meterReading, minutesOf } from '../../domain/hours';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { PreventiveApi } from './preventive-api';

/** Starts the count to a vehicle's next maintenance again, from a reading of its hour meter. */
@Component({
  selector: 'app-preventive-model',
  imports: [Field, Plate, RecordForm, DigitsPipe, TextPipe],
  templateUrl: './preventive-model.component.html',
  styleUrl: './preventive-model.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PreventiveModelComponent {
  private readonly api = inject(PreventiveApi);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);

  readonly vehicle = input.required<LiveVehicleRecord>();

  /**
   * Falls back to the record passed in if the fleet has none with this vin.
   */
  protected readonly now = computed(() => this.fleet.vehicle(this.vehicle().vin) ?? this.vehicle());
  protected readonly meter = computed(() => meterReading(this.vehicle()));
  protected readonly due = computed(() => hoursDue(this.now()));
  /** Whether the user types the reading. Otherwise it is the one that the vehicle reports. */
  protected readonly ownReading = signal(false);

  protected readonly form = recordForm({
    record: () => ({ reading: this.meter(), pass: '' }),
    fields: () => [
      {
        key: 'reading',
        label: 'Hour meter (HH:MM)',
        required: 'Enter hours and minutes.',
        // Compared with null and not by truth, so a reading of 0 minutes would pass.
        check: typed => (minutesOf(typed) === null ? 'Enter hours and minutes.' : undefined),
      },
      { key: 'pass', label: 'Password', kind: 'password', fill: 'current-password', required: 'Enter the password' },
    ],
    save: async ({ reading, pass }) => {
      if (pass.trim() !== (await this.session.password())) return { tell: 'Wrong Password', at: 'pass' };
      // The ! relies on the field's check, which turns down text for which minutesOf gives null.
      const saved = await this.reset(minutesOf(reading)!);
      return { done: saved, tell: saved ? 'Reset successfully' : 'Reset Failed' };
    },
  });

  protected writeReading(own: boolean) {
    this.ownReading.set(own);
    // Happens in both directions: typing starts from the vehicle's reading, and switching back
    // drops what was typed.
    this.form.at('reading').set(this.meter());
  }

  private async reset(minutes: number): Promise<boolean> {
    const { vin, preventivedue } = this.now();
    // Without an array, or with an empty one, nothing is sent and the form tells 'Reset Failed'.
    const reset = Array.isArray(preventivedue) ? preventivedue[0] : undefined;
    if (reset === undefined) return false;
    return this.api.reset({ vin, type: 'PreventiveMaintenance', currenttime: String(minutes), reset });
  }
}
