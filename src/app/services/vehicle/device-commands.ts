import { inject, Injectable, signal } from '@angular/core';
import { from, type Observable, of, switchMap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { settings } from '../../../environments/settings';
import { address } from '../../domain/address';
import { deviceCommand, isOn, judge } from '../../domain/device-command';
import { commandsBasedOnModel } from '../../domain/live-record';
import type { LiveVehicleRecord } from '../../interfaces/live';
import type { ModelCommands } from '../../interfaces/login';
import { AjaxService } from '../ajax.service';
import { answerOf } from '../answer-of';
import { CommonService } from '../common.service';
import { FleetStore } from '../fleet-store';
import { Session } from '../session';
import { stored } from '../stored';
import { Texts } from '../texts';
import { within } from '../within';

/** The spinner waits for a device no longer than this. A later answer still counts. */
const PATIENCE_MS = 60_000;

/** Whether the session had expired: it has been renewed meanwhile, but the command was not sent. */
const isUnsent = (reply: unknown) => reply === undefined;
const UNSENT = 'That did not work. Try again.';

/** Why the watch mode stays as it was, as a text key. */
function watchFault(reply: unknown): string {
  if (isUnsent(reply)) return UNSENT;
  return reply === null ? 'The server cannot be reached. Try again in a moment.' : 'Invalid credential';
}

/** Fields of a record that users switch. */
export type Switch = 'lockstatus' | 'watchmode';

/** What a command has to know of a device and its vehicle. */
type Addressee = Parameters<typeof deviceCommand>[0] & Pick<LiveVehicleRecord, 'vin'>;

/** A command that was not sent. `why` is a text key. */
export class Withheld {
  constructor(readonly why: string) {}
}

/**
 * Sends commands to the devices in vehicles. A command's answer belongs to the vehicle and the state that it was sent
 * with, even if the user has chosen another vehicle meanwhile.
 */
@Injectable({ providedIn: 'root' })
export class DeviceCommands {
  private readonly ajax = inject(AjaxService);
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly commands = stored('commandsData');

  /** The switches that wait for an answer. */
  private readonly open = signal<readonly { field: Switch; vin: string; on: boolean }[]>([]);

  /** Whether a switch is on. While it waits for an answer, it shows what the user has asked for. */
  stands(field: Switch, vehicle: LiveVehicleRecord): boolean {
    return this.open().find(each => each.field === field && each.vin === vehicle.vin)?.on ?? isOn(vehicle[field]);
  }

  /**
   * Asks for the password, then cuts the engine or releases it.
   * True as soon as an answer has come, whatever it says and however late; false when nothing was sent.
   */
  async immobilise(vehicle: LiveVehicleRecord, on: boolean): Promise<boolean> {
    const turnBack = this.turn('lockstatus', vehicle, on);
    if (!turnBack) return false;
    try {
      const pass = await this.askPassword(vehicle, on);
      if (pass === null) return false;
      const command = this.commandOf(vehicle, on ? 'immobilizeOn' : 'immobilizeOff');
      if (!command) {
        this.tell(vehicle, 'Alert', `${vehicle.model ?? ''}${this.texts.t(" doesn't have immobilize option")}`);
        return false;
      }
      const reply = await this.waitFor(this.send(vehicle, command, pass), () => {
        turnBack();
        this.tell(vehicle, 'No Reply', 'Please try after sometime.');
      });
      if (reply instanceof Withheld) {
        this.toast(vehicle, reply.why);
        return false;
      }
      this.conclude(vehicle, on, reply);
      return true;
    } finally {
      turnBack();
    }
  }

  /** Switches the watch mode, which the tracking server keeps. */
  async watch(vehicle: LiveVehicleRecord, on: boolean): Promise<void> {
    const turnBack = this.turn('watchmode', vehicle, on);
    if (!turnBack) return;
    const url = address`${serverUrl.web}/device/updatewatchmode?vin=${vehicle.vin}&value=${+on}`;
    const reply = await this.common.waitFor(answerOf(this.ajax.ajaxPostWithString(url, undefined)));
    this.takeWatch(vehicle, +on, reply);
    turnBack();
  }

  /** Sets the alarms of the watch mode: "0" for none, or their digits. Resolves to whether the server took it. */
  async watchFor(vehicle: LiveVehicleRecord, watchmode: number | string): Promise<boolean> {
    const url = address`${serverUrl.web}/device/updatewatchmode?vin=${vehicle.vin}&value=${watchmode}`;
    return this.takeWatch(vehicle, watchmode, await answerOf(this.ajax.ajaxGetWithString(url)));
  }

  /** Shows the watch mode that the server took, or says why it did not. */
  private takeWatch(vehicle: LiveVehicleRecord, watchmode: number | string, reply: unknown): boolean {
    const taken = typeof reply === 'string' && reply.length > 1;
    if (taken) this.keep(vehicle, { watchmode });
    else void this.common.presentToast(watchFault(reply));
    return taken;
  }

  /**
   * Asks the server whether the vehicle still has its device: another one may have it by now, and would obey. If so,
   * resolves to the text key of the reason not to send a command.
   */
  async obstacle({ vin, imeiNo }: Pick<Addressee, 'vin' | 'imeiNo'>): Promise<string | undefined> {
    const fleet = await this.fleet.renewed();
    if (!fleet) return UNSENT;
    const now = fleet.vehicle(vin);
    if (!now) return 'This vehicle was deleted';
    return now.imeiNo === imeiNo ? undefined : 'This vehicle has another device now. Try again.';
  }

  /** Sends any command, unless there is an obstacle. The answer is the device's own text; after a failure there is none. */
  send(vehicle: Addressee, command: string, pass: string) {
    const request = deviceCommand(vehicle, command, pass);
    return from(this.obstacle(vehicle)).pipe(
      switchMap(why =>
        why
          ? of(new Withheld(why))
          : this.ajax.ajaxPostWithString(serverUrl.Admin + '/api/device/command', request, 'slow'),
      ),
    );
  }

  /** Shows a switch as turned until the returned function is called. Undefined if it already waits for an answer. */
  private turn(field: Switch, { vin }: LiveVehicleRecord, on: boolean): (() => void) | undefined {
    if (this.open().some(each => each.field === field && each.vin === vin)) return undefined;
    const asked = { field, vin, on };
    this.open.update(open => [...open, asked]);
    return () => this.open.update(open => open.filter(each => each !== asked));
  }

  private async askPassword(vehicle: LiveVehicleRecord, on: boolean): Promise<string | null> {
    const { t } = this.texts;
    const entered = await this.common.enter<{ Password: string }>(
      {
        header: t('Enter Password!'),
        subHeader: this.plate(vehicle),
        message: t(on ? 'Immobilize' : 'Release'),
        buttons: ['Cancel', 'Ok'],
      },
      [{ name: 'Password', type: 'password', placeholder: t('Password'), attributes: { autocomplete: 'off' } }],
    );
    return entered && entered.Password;
  }

  /** Waits for a device, which may answer long after `late` was called. */
  private async waitFor<T>(answer: Observable<T>, late: () => void): Promise<T | null> {
    let answered = false;
    const reply = answerOf(answer).finally(() => (answered = true));
    // the spinner has gone before an alert appears: if both overlap, Ionic leaves the page blocked
    await this.common.waitFor(within(PATIENCE_MS, reply));
    if (!answered) late();
    return reply;
  }

  private conclude(vehicle: LiveVehicleRecord, on: boolean, reply: unknown) {
    if (isUnsent(reply)) return this.toast(vehicle, UNSENT);
    const success = this.commandOf(vehicle, 'immobilizeSuccess');
    switch (judge(reply, vehicle.model ?? '', success, settings.refusedPassword ?? 'Invalid password')) {
      case 'done':
        this.keep(vehicle, { lockstatus: +on });
        this.toast(vehicle, 'Status of immobilize changed');
        break;
      case 'refused':
        this.toast(vehicle, 'Invalid password');
        break;
      case 'empty':
        this.tell(vehicle, 'Error', 'Empty response from device. Please try after sometime');
        break;
      case 'invalid':
        this.tell(vehicle, 'Error', 'Invalid response. Please try after sometime.');
    }
  }

  private commandOf<K extends keyof ModelCommands>({ model = '' }: LiveVehicleRecord, field: K) {
    return commandsBasedOnModel(this.commands(), model, field);
  }

  /** Shows the change at once. The next live data confirm it. */
  private keep({ vin }: LiveVehicleRecord, change: Pick<LiveVehicleRecord, Switch>) {
    this.fleet.amend(vin, change);
    const chosen = this.session.vehicle();
    if (chosen?.vin === vin) this.session.choose({ ...chosen, ...change });
  }

  private plate = ({ plateNo }: LiveVehicleRecord) => this.texts.n(this.texts.splitNameArabic(plateNo));

  private tell(vehicle: LiveVehicleRecord, header: string, message: string) {
    const { t } = this.texts;
    void this.common.ask({ header: t(header), subHeader: this.plate(vehicle), message: t(message), buttons: ['OK'] });
  }

  private toast(vehicle: LiveVehicleRecord, key: string) {
    void this.common.presentToast(key, undefined, this.plate(vehicle));
  }
}
