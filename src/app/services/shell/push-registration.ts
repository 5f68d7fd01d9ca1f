import { effect, inject, Injectable, Injector } from '@angular/core';
import { app, serverUrl } from '../../../environments/environment';
import { wentThrough } from '../../domain/reply';
import type { PushRegistrationRequest } from '../../interfaces/push';
import { AjaxService } from '../ajax.service';
import { answerOf } from '../answer-of';
import { CommonService } from '../common.service';
import { Network } from '../platform/network';
import { AppPlatform } from '../platform/platform';
import { Push } from '../platform/push';
import { Session } from '../session';
import { stored } from '../stored';

const REGISTERED = 'persisted';

/** Registers this phone for the server's push messages, from login to logout. */
@Injectable({ providedIn: 'root' })
export class PushRegistration {
  private readonly ajax = inject(AjaxService);
  private readonly common = inject(CommonService);
  private readonly platform = inject(AppPlatform);
  private readonly injector = inject(Injector);
  private readonly network = inject(Network);
  private readonly push = inject(Push);
  private readonly session = inject(Session);

  private readonly state = stored('pushStatus');
  private readonly token = stored('deviceToken');
  private readonly phone = stored('imeiNo');
  private running?: Promise<void>;
  private watching = false;

  constructor() {
    this.session.onEnd(async () => this.state() === REGISTERED && this.send(false));
  }

  /** Registers this phone, unless it is registered. If that fails, the next call tries again. */
  pushNotificationConfig(): Promise<void> {
    if (!this.platform.native || this.state() || !this.network.online()) return Promise.resolve();
    this.watchNetwork();
    return (this.running ??= this.register().finally(() => (this.running = undefined)));
  }

  /** Turns the messages on or off until the session ends. Resolves to whether the server has confirmed it. */
  async turn(on: boolean): Promise<boolean> {
    if (on && this.platform.native && !this.token() && !(await this.findPhone())) return false;
    const heard = await this.send(on);
    if (heard) this.state.set(REGISTERED);
    return heard;
  }

  private async send(on: boolean): Promise<boolean> {
    const request: PushRegistrationRequest = {
      imeiNo: this.phone() || undefined,
      appName: app.appName,
      deviceToken: this.token() || undefined,
      companyID: this.session.company(),
      userId: this.session.user(),
      os: this.platform.ios ? 'ionic4ios' : 'ionic4',
      pushStatus: on ? 'true' : 'false',
    };
    const reply = this.ajax.ajaxPostMethod(serverUrl.web + '/alert/pushnotification', request);
    return wentThrough(await answerOf(reply)); // the server may confirm it with a bare word
  }

  private async register() {
    if ((await this.push.isBuiltIn()) && (await this.findPhone())) await this.turn(true);
  }

  /** Reads the phone's address for messages. False if there is none: then none can arrive. */
  private async findPhone(): Promise<boolean> {
    const session = this.session.number();
    const address = await this.push.address();
    if (session !== this.session.number()) return false;
    if (!address) {
      void this.common.presentToast("Something went wrong!!Push notification won't recieve");
      return false;
    }
    this.phone.set(address.id);
    this.token.set(address.token);
    return true;
  }

  private watchNetwork() {
    if (this.watching) return;
    this.watching = true;
    const warn = () => {
      if (!this.network.online()) void this.common.presentToast('Poor Network Connection');
    };
    effect(warn, { injector: this.injector });
  }
}
