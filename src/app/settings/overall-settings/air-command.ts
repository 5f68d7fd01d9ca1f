/*
 * Lets the user pick a vehicle and a command, and sends the command to that vehicle's device. The
 * form checks that both are chosen, then hands the entries to sendAirCommand, which finds the
 * vehicle in the fleet, fetches the session's password and sends. Whatever comes back is turned
 * into an Outcome, which tells the form what to say and whether the sending is done.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { settings } from '../../../environments/settings';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { isPassedOn } from '../../domain/device-command';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { FleetStore } from '../../services/fleet-store';
import { Session } from '../../services/session';
import { DeviceCommands, Withheld } from '../../services/vehicle/device-commands';
import { FormCard } from '../form-card';

/**
 * The label is shown to the user, while the value is sent and also appears in the success message.
 */
const COMMANDS = [
  { label: 'Power off', value: 'powerOFF' },
  { label: 'Vibrator off', value: 'vibratorOFF' },
  { label: 'Restart', value: 'restart' },
  { label: 'Vibrator on', value: 'vibratorON' },
  { label: 'Led on', value: 'LEDON' },
  { label: 'Led off', value: 'LEDOFF' },
];
/** Only this maker's devices understand the commands. */
const MAKER = 'queclink';

/**
 * Both are empty until chosen. The vehicle is held by its vin alone and looked up in the fleet on
 * sending.
 */
interface Entries {
  vin: string;
  command: string;
}

/** Sends one of a few commands to the device of any vehicle. */
@Component({
  selector: 'app-air-command',
  imports: [FormCard],
  template: `<app-form-card heading="Device command" action="Send" [form]="form" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AirCommand {
  private readonly commands = inject(DeviceCommands);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);

  protected readonly form = recordForm<Entries>({
    record: () => ({ vin: '', command: '' }),
    fields: () => [
      { key: 'vin', label: 'Vehicle', kind: 'vehicle', required: true },
      {
        key: 'command',
        label: 'Command',
        kind: 'choice',
        hint: 'Select a command',
        required: 'Select a command',
        choices: () => COMMANDS,
      },
    ],
    missing: 'Please select required fields',
    quiet: () => true,
    save: entries => this.sendAirCommand(entries),
  });

  private async sendAirCommand({ vin, command }: Entries): Promise<Outcome<Entries>> {
    const vehicle = this.fleet.vehicle(vin);
    // The fleet may not hold the vin. The message is then tied to the vehicle field, and nothing
    // is sent.
    if (!vehicle) return { tell: 'Please select required fields', at: 'vin' };
    // This notice comes before the password is fetched and the command sent, and is not waited
    // for, so the user sees it while the reply is pending.
    void this.common.presentToast('The command was send it will take time to reflect on devices');
    const pass = (await this.session.password()) ?? '';
    // The spread makes a copy with the make set to MAKER, so the record in the fleet store stays
    // unchanged.
    const reply = await answerOf(this.commands.send({ ...vehicle, make: MAKER }, command, pass));
    // A withheld command comes back as a value that carries its reason, not as a thrown error. It
    // has to be sorted out before isPassedOn, which judges a server's reply.
    if (reply instanceof Withheld) return { tell: reply.why };
    const done = isPassedOn(reply, settings.refusedPassword ?? 'Invalid password');
    return { done, tell: done ? `${command} successfully` : 'Command not worked!' };
  }
}
