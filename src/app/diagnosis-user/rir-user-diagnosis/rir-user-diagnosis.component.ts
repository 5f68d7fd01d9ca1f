import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, linkedSignal, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { Plate } from '../../components/plate/plate';
import { PlateCombo } from '../../components/plate-list/plate-combo';
import { textsOf } from '../../domain/reply';
import type { DeviceState } from '../../interfaces/diagnostics';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { load, type Load, mapped } from '../../services/load';
import { Messages } from '../../services/platform/messages';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { deviceLines, sameNumber, watchOf, type WatchState } from './findings';
import { UserDiagnosisApi } from './user-diagnosis-api';

/** The results of the checks of one vehicle. */
interface Findings extends Pick<LiveVehicleRecord, 'vin' | 'plateNo'> {
  /** The state of its device. */
  state?: Load<DeviceState>;
  /** Set when the question was sent to the device, with its answer once that has come. */
  asked?: { answer?: string };
  watch?: WatchState;
  /** Whether the test alarm was sent. */
  alarm?: boolean;
}

/**
 * Checks a vehicle in three ways: by the state of its device, with a question that the device answers by SMS, and with
 * a test alarm.
 */
@Component({
  selector: 'app-rir-user-diagnosis',
  imports: [Blank, DigitsPipe, Icon, Plate, PlateCombo, RouterLink, TextPipe],
  templateUrl: './rir-user-diagnosis.component.html',
  styleUrls: ['../../components/found-records/look-up.scss', './rir-user-diagnosis.component.scss'],
  host: { class: 'look-up' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RirUserDiagnosisComponent {
  private readonly api = inject(UserDiagnosisApi);
  private readonly common = inject(CommonService);
  private readonly messages = inject(Messages);
  private readonly phone = inject(AppPlatform).phone;
  protected readonly fleet = inject(FleetStore);

  protected readonly options = mapped(
    load(() => this.api.preference()),
    checks => checks && (textsOf(checks[this.phone ? 'mobile' : 'web']) ?? []),
  );
  protected readonly selected = linkedSignal(() => this.options().value?.[0]);

  protected readonly vin = signal('');
  protected readonly found = signal<Findings | null>(null);
  protected readonly lines = computed(() => deviceLines(this.found()?.state?.value ?? {}));

  /** The vehicle whose device was asked last, and the number of its SIM card. */
  private questioned?: { vin: string; simNo: string };
  /** Stops listening for the answer. */
  private deaf?: () => void;
  /** Whether the app can read the messages that this phone receives. */
  protected readonly hears = this.messages.arrive;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.deaf?.());
  }

  protected diagnosis() {
    const vehicle = this.fleet.vehicle(this.vin());
    if (!vehicle) return this.common.presentToast('Please select the plate number');
    const { vin, plateNo } = vehicle;
    // another vehicle was chosen: drop the results of the one before
    this.found.update(found => ({
      ...(found?.vin === vin && found),
      vin,
      plateNo,
      state: undefined,
      alarm: false,
    }));
    if (this.selected() === 'Asset Diagnosis') return this.readState(vin);
    if (this.selected() === 'Advanced Asset Diagnosis') return this.question(vin);
    if (this.selected() === 'Alarm Diagnosis') return this.testAlarm(vehicle);
    return undefined;
  }

  /** Adds a result, unless another vehicle has been chosen since. */
  private add(vin: string, news: Partial<Findings>) {
    this.found.update(found => (found?.vin === vin ? { ...found, ...news } : found));
  }

  protected async readState(vin: string) {
    this.add(vin, { state: { state: 'loading' } });
    const value = await answerOf(this.api.state(vin));
    this.add(vin, { state: value ? { state: 'ready', value } : { state: 'failed' } });
  }

  private async question(vin: string) {
    const { text, simNo } = await this.common.waitFor(answerOf(this.api.question(vin), { text: '', simNo: '' }));
    if (!text || !simNo) return this.common.presentToast('Please try agian');
    void this.common.askToWait('Please wait until the process is completed');
    // set before the SMS app opens: the answer may come before the user returns to this app
    this.questioned = { vin, simNo };
    this.deaf ??= this.messages.listen(({ address, body }) => {
      const { vin, simNo } = this.questioned!;
      if (sameNumber(address, simNo)) this.add(vin, { asked: { answer: body } });
    });
    if (!(await this.messages.write(simNo, text))) return this.common.presentToast('Please try agian');
    return this.add(vin, { asked: { ...this.found()?.asked } });
  }

  private async testAlarm({ vin, watchmode }: LiveVehicleRecord) {
    this.add(vin, { watch: watchOf(watchmode) });
    const sent = await answerOf(this.api.testAlarm(vin), false);
    if (!sent) return this.common.presentToast('Please try agian');
    return this.add(vin, { alarm: true, state: undefined });
  }
}
