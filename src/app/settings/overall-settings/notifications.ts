/*
 * Shows one switch for push messages and carries out its changes. The company's preference, once
 * loaded, sets where the switch stands at first; after that a local signal holds the position. A
 * change goes to PushRegistration and reaches that signal only if it succeeded, so the switch does
 * not show a state that was not achieved.
 */
import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { PushRegistration } from '../../services/shell/push-registration';
import { Texts } from '../../services/texts';
import { type SettingChange, setting } from '../setting';
import { SettingSwitch } from '../setting-switch';
import { OverallSettingsApi } from './overall-settings-api';

/** Switches the server's push messages to this phone on or off. */
@Component({
  selector: 'app-notification-settings',
  imports: [SettingSwitch],
  template: `
    <app-setting-switch
      label="Notifications"
      hint="Alerts reach this phone"
      [of]="notification"
      [answer]="preference()"
      (again)="preference.again()"
    />
  `,
  styles: `
    :host {
      display: block;
      padding: 6px 16px;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotificationSettings {
  private readonly api = inject(OverallSettingsApi);
  private readonly common = inject(CommonService);
  private readonly push = inject(PushRegistration);
  private readonly texts = inject(Texts);

  /**
   * Only read here. Turning the switch does not write this preference, so loading it anew puts the
   * switch back to the company's value.
   */
  protected readonly preference = load(() => this.api.preference('pushNotificationStatus'));
  /** Whether messages are on. At first this is the company's preference; the switch only changes this phone. */
  private readonly held = linkedSignal(() => this.preference().value === 'Enable');
  protected readonly notification = setting(this.held, on => this.notificationSetting(on));

  /**
   * Has three endings: nothing returned and the switch moved, nothing returned and the switch as
   * it was because the user declined, or 'failed'.
   */
  private async notificationSetting(on: boolean): Promise<SettingChange> {
    const { t } = this.texts;
    const question = {
      header: t('Warning'),
      message: t('Are you sure you want to disable the app notification'),
      buttons: ['Cancel', 'Confirm'],
    };
    // Only switching off asks first. Any answer but Confirm leaves without a failure, and as the
    // held value is untouched, messages stay on.
    if (!on && (await this.common.ask(question)) !== 'Confirm') return;
    if (!(await this.push.turn(on))) return 'failed';
    // Must come after the registration has succeeded, since the switch reads its position from
    // this signal.
    this.held.set(on);
  }
}
