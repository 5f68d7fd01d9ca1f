import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../../services/common.service';
import { DeviceCommands } from '../../services/vehicle/device-commands';
import { setting } from '../setting';
import { SettingSwitch } from '../setting-switch';

/** The alarms of the watch mode. The digits of those that are on make up its value. */
const ALARMS = [
  { digit: '1', label: 'Power cut', icon: 'lightning-slash' },
  { digit: '2', label: 'Engine status', icon: 'power' },
  { digit: '3', label: 'SOS', icon: 'siren' },
] as const;

const digitsOf = (value: LiveVehicleRecord['watchmode']) => {
  const text = String(value ?? 0);
  return text === '0' ? '' : text;
};

/** The watch mode: the vehicle warns its owner while it should be left alone. */
@Component({
  selector: 'app-watch-mode',
  imports: [SettingSwitch],
  template: `
    <app-setting-switch label="Watch mode" hint="Alarms while nobody should be near the vehicle" [of]="watchStatus" />
    <div>
      @for (alarm of alarms; track alarm.label) {
        <app-setting-switch [label]="alarm.label" [icon]="alarm.icon" [of]="alarm.on" />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      padding: 6px 16px;
    }
    div {
      margin-block-start: 4px;
      border-block-start: 1px solid var(--line);
      padding-block-start: 4px;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WatchMode {
  private readonly commands = inject(DeviceCommands);
  private readonly common = inject(CommonService);
  readonly vehicle = input.required<LiveVehicleRecord>();

  private readonly digits = () => digitsOf(this.vehicle().watchmode);
  /** Switches the watch mode. When it is switched on, only the first alarm is on. */
  protected readonly watchStatus = setting(
    () => !!this.digits(),
    async on => void (await this.common.waitFor(this.commands.watchFor(this.vehicle(), +on))),
  );
  protected readonly alarms = ALARMS.map(alarm => ({
    ...alarm,
    on: setting(
      () => this.digits().includes(alarm.digit),
      async () => void (await this.commands.watchFor(this.vehicle(), this.wanted())),
    ),
  }));

  /**
   * The digits of all alarms that should be on. Two switches may have been tapped before the first answer, and both
   * must be in it.
   */
  private wanted = () =>
    this.alarms
      .filter(({ on }) => on.value())
      .map(({ digit }) => digit)
      .join('') || '0';
}
