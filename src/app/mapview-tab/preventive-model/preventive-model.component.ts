import { ChangeDetectionStrategy, Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { Field } from '../../components/field/field';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import { hoursDue, hoursOf, minutesOf } from '../../domain/hours';
import { parsed } from '../../domain/reply';
import type { PreventiveResetRequest } from '../../interfaces/commands';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { AjaxService } from '../../services/ajax.service';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { SecureStore } from '../../services/platform/secure-store';
import { DigitsPipe, TextPipe } from '../../services/texts';

/** Starts a vehicle's count to its next maintenance anew, from a reading of its hour meter. */
@Component({
  selector: 'app-preventive-model',
  imports: [Field, Plate, Sheet, DigitsPipe, TextPipe],
  templateUrl: './preventive-model.component.html',
  styleUrl: './preventive-model.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PreventiveModelComponent {
  private readonly ajax = inject(AjaxService);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly secrets = inject(SecureStore);

  readonly vehicle = input.required<LiveVehicleRecord>();

  protected readonly now = computed(() => this.fleet.vehicle(this.vehicle().vin) ?? this.vehicle());
  protected readonly meter = computed(() => hoursOf(this.vehicle().engineRunTime));
  protected readonly due = computed(() => hoursDue(this.now()));

  /** The reading is the meter's own until somebody chooses to write another. */
  protected readonly ownReading = signal(false);
  protected readonly reading = linkedSignal(this.meter);
  protected readonly isReading = computed(() => minutesOf(this.reading()) !== null);
  protected readonly pass = signal('');
  /** What is missing shows from the first try on. */
  protected readonly tried = signal(false);

  protected writeReading(own: boolean) {
    this.ownReading.set(own);
    this.reading.set(this.meter());
  }

  protected async resetPreventive(event: Event) {
    event.preventDefault();
    this.tried.set(true);
    const minutes = minutesOf(this.reading());
    if (minutes === null || !this.pass()) return;
    if (this.pass().trim() !== (await this.secrets.get('password'))) return this.common.presentToast('Wrong Password');
    await this.common.presentToast((await this.reset(minutes)) ? 'Reset successfully' : 'Reset Failed');
  }

  private async reset(minutes: number): Promise<boolean> {
    const { vin, preventivedue } = this.now();
    const reset = Array.isArray(preventivedue) ? preventivedue[0] : undefined;
    if (reset === undefined) return false;
    const request: PreventiveResetRequest = {
      vin,
      type: 'PreventiveMaintenance',
      currenttime: String(minutes),
      reset,
    };
    const url = serverUrl.web + '/device/resetpreventiveMaintenance';
    const reply = await firstValueFrom(this.ajax.ajaxPutMethod(url, request), { defaultValue: null });
    return parsed<Record<string, unknown>>(reply, {})['devicestatus'] === 'persisted';
  }
}
