import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { settings } from '../../../environments/settings';
import { PlateCombo } from '../../components/plate-list/plate-combo';
import { isPassedOn } from '../../domain/device-command';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { DeviceCommands } from '../../services/vehicle/device-commands';

const COMMANDS = [
  { label: 'Power off', command: 'powerOFF' },
  { label: 'Vibrator off', command: 'vibratorOFF' },
  { label: 'Restart', command: 'restart' },
  { label: 'Vibrator on', command: 'vibratorON' },
  { label: 'Led on', command: 'LEDON' },
  { label: 'Led off', command: 'LEDOFF' },
];
/** Whose devices understand these. */
const MAKER = 'queclink';

/** Sends one of a few commands over the air to the device of any vehicle. */
@Component({
  selector: 'app-air-command',
  imports: [PlateCombo, TextPipe],
  template: `
    <h2>{{ 'Device command' | t }}</h2>
    <div class="f">
      <span>{{ 'Vehicle' | t }}</span>
      <app-plate-combo [vehicles]="fleet.list()" [chosen]="vin()" (pick)="vin.set($event)" />
    </div>
    <label class="f">
      <span>{{ 'Command' | t }}</span>
      <select #select class="in" (change)="command.set(select.value)">
        <option value="">{{ 'Select a command' | t }}</option>
        @for (each of airCommand; track each.command) {
          <option [value]="each.command">{{ each.label | t }}</option>
        }
      </select>
    </label>
    <button type="button" class="btn btn--l btn--ink" [attr.aria-disabled]="busy()" (click)="sendAirCommand()">
      {{ 'Send' | t }}
    </button>
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
      padding: 12px 16px 16px;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AirCommand {
  private readonly commands = inject(DeviceCommands);
  private readonly common = inject(CommonService);
  private readonly session = inject(Session);
  protected readonly fleet = inject(FleetStore);

  protected readonly airCommand = COMMANDS;
  protected readonly vin = signal('');
  protected readonly command = signal('');
  protected readonly busy = signal(false);

  protected async sendAirCommand() {
    const vehicle = this.fleet.vehicle(this.vin());
    const command = this.command();
    if (this.busy()) return;
    if (!vehicle || !command) return this.common.presentToast('Please select required fields');
    this.busy.set(true);
    void this.common.presentToast('The command was send it will take time to reflect on devices');
    const pass = (await this.session.password()) ?? '';
    const answer = this.commands.send({ ...vehicle, make: MAKER }, command, pass);
    const reply = await answerOf(answer);
    const done = isPassedOn(reply, settings.refusedPassword ?? 'Invalid password');
    this.busy.set(false);
    await this.common.presentToast(done ? `${command} successfully` : 'Command not worked!');
  }
}
