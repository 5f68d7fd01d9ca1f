/*
 * Edits the harsh driving limits and the odometer reading of one vehicle and sends them to its
 * device one value at a time. The limits load by vin and feed two linked copies: what the device
 * is taken to have, and what the user is editing. The difference between the two is what counts as
 * unsaved. A value is checked first, then sent, and only a success moves it into the stored copy
 * and is kept through the API.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { settings } from '../../../environments/settings';
import { Blank } from '../../components/answer/blank';
import { FigureInput } from '../../components/field/figure';
import { Icon } from '../../components/icon/icon';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { oneAtATime } from '../../services/one-at-a-time';
import { Texts, TextPipe } from '../../services/texts';
import { DeviceCommands } from '../../services/vehicle/device-commands';
import { Unsent } from '../unsent';
import { commandOf, type LimitName, stepped, valueFault, type ValueName } from './limits';
import { OverallSettingsApi } from './overall-settings-api';

const LABELS: readonly { name: LimitName; label: string }[] = [
  { name: 'harshAcceleration', label: 'Harsh acceleration' },
  { name: 'harshBraking', label: 'Harsh braking' },
  { name: 'harshCornering', label: 'Harsh cornering' },
];

/** Values that are sent to a vehicle's device: the limits for harsh driving, and the odometer's reading. */
@Component({
  selector: 'app-device-values',
  imports: [Blank, FigureInput, Icon, TextPipe],
  templateUrl: './device-values.html',
  styleUrl: './device-values.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeviceValues {
  private readonly api = inject(OverallSettingsApi);
  private readonly commands = inject(DeviceCommands);
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  readonly vehicle = input.required<LiveVehicleRecord>();

  /**
   * A new record of the same vehicle yields the same vin, and a computed signal with an equal
   * value does not notify its readers. So live updates do not by themselves load the limits again.
   */
  private readonly vin = computed(() => this.vehicle().vin);
  protected readonly kept = load(this.vin, vin => this.api.limits(vin));
  protected readonly labels = LABELS;
  /**
   * Until an answer is there, and for a limit missing from it, the text is 0.0, so all three names
   * always have a value.
   */
  private readonly told = computed(() => {
    const kept = this.kept().value || {};
    const value = (name: LimitName) => String(kept[name] ?? '0.0');
    return Object.fromEntries(LABELS.map(({ name }) => [name, value(name)])) as Record<LimitName, string>;
  });
  /** The limits that the device has. */
  private readonly stored = linkedSignal(this.told);
  /**
   * Linked to the same source as the stored limits, so a newly loaded answer replaces both and
   * drops what was being edited.
   */
  protected readonly limits = linkedSignal(this.told);
  protected readonly setOdometer = signal('');
  /**
   * One guard for the whole card, shared by the three limits and the odometer.
   */
  private readonly once = oneAtATime();

  constructor() {
    // Compared as numbers, so 2 and 2.0 do not count as a change.
    const isChanged = ({ name }: { name: LimitName }) => Number(this.limits()[name]) !== Number(this.stored()[name]);
    const unsent = inject(Unsent);
    const life = inject(DestroyRef);
    // Goes back to the last values known to be on the device, including those sent since loading,
    // not to the first answer.
    const reset = () => this.limits.set(this.stored());
    unsent.watch({ name: 'Harsh driving', unsaved: () => LABELS.some(isChanged), reset }, life);
    const isTyped = () => !!this.setOdometer();
    unsent.watch({ name: 'Odometer', unsaved: isTyped, reset: () => this.setOdometer.set('') }, life);
  }

  /**
   * Builds a new object, because a signal does not notify its readers if the same object is set
   * again.
   */
  protected set = (name: LimitName, value: string) => this.limits.update(all => ({ ...all, [name]: value }));
  /**
   * A step changes only the edited copy; nothing is sent until setOdometerValue is called.
   */
  protected step = (name: LimitName, by: 1 | -1) => this.set(name, stepped(this.limits()[name], by));

  /**
   * Despite its name it handles the harsh driving limits, too. A faulty value ends in a toast
   * before the guard is reached, so it never takes up a sending.
   */
  protected async setOdometerValue(name: ValueName, value: string) {
    const fault = valueFault(name, value);
    if (fault) return this.common.presentToast(fault);
    return this.once(() => this.send(name, value));
  }

  private async send(name: ValueName, value: string) {
    const vehicle = this.vehicle();
    // An obstacle is a reason not to send, given as text. It is asked for first, and if there is
    // one, nothing is configured.
    const why = await this.common.waitFor(this.commands.obstacle(vehicle));
    if (why) return void this.common.presentToast(why);
    const sent = this.api.configure(vehicle, commandOf(name, value), settings.commandPassword);
    const done = await this.common.waitFor(sent);
    // After a success the value must stop counting as unsaved: the odometer's field is emptied,
    // and a limit is copied to the stored ones. After a failure the entry stays, still unsaved,
    // and can be sent again.
    if (done) {
      if (name === 'setOdometer') this.setOdometer.set('');
      else this.stored.update(all => ({ ...all, [name]: value }));
      // Uses the vehicle read at the start, so the value is kept for the one it was sent to, even
      // if the input has changed during the waiting.
      this.api.keep(vehicle.vin, name, value);
    }
    const says = done ? 'The configuration was successfully updated in the device' : 'Command not worked!';
    void this.common.alarmPopup(this.texts.t('Status'), this.texts.t(says));
  }
}
