import { inject, Injectable } from '@angular/core';
import type { AlertButton } from '@ionic/angular';
import { Overlays } from '../overlays';
import { AppPlatform } from '../platform/platform';
import { PAGE, Session } from '../session';
import { SessionRenewal } from './session-renewal';
import { Texts } from '../texts';

/** Leaving would cost what somebody has entered. */
const isHalfFilled = () => !!document.querySelector('form.unsaved:not(.ion-page-hidden *)');

/** What happens when the server no longer knows the token. */
@Injectable({ providedIn: 'root' })
export class SessionExpiry {
  private readonly session = inject(Session);
  private readonly renewal = inject(SessionRenewal);
  private readonly platform = inject(AppPlatform);
  private readonly page = inject(PAGE);
  private readonly overlays = inject(Overlays);
  private readonly texts = inject(Texts);
  private handling?: Promise<void>;

  /**
   * Calls that fail together are handled together. Done once there is a new token, or no hope for one; where the user
   * has to leave, once that is told.
   */
  handle(): Promise<void> {
    if (!this.session.isOpen()) return Promise.resolve();
    return (this.handling ??= this.begin());
  }

  private async begin() {
    const { t } = this.texts;
    const notice = this.session.sendNotice();
    if (this.session.shared()) return this.tell(t('The user session was timeout...'), []);
    const told = this.platform.desktop && this.page.hash !== '#/';
    // nothing signs a parent in again
    if (this.session.kind() !== 'parent' && (!told || isHalfFilled())) {
      await notice; // the server may end sessions by user: it must not end the new one
      const renewal = await this.renewal.renew().catch(() => 'away');
      if (!told || renewal !== 'refused') return void (this.handling = undefined);
    }
    const leave = { text: t('logout'), handler: () => void this.session.end({ noticeSent: true }) };
    return this.tell(t('The user session was timeout, Kindly logout the window'), [leave]);
  }

  private async tell(message: string, buttons: AlertButton[]) {
    const header = this.texts.t('Session Expried!');
    const { alerts } = await this.overlays.load();
    const alert = await alerts.create({ header, message, buttons, backdropDismiss: false });
    await alert.present();
  }
}
