import { inject, Injectable } from '@angular/core';
import type { AlertButton } from '@ionic/angular';
import { Overlays } from '../overlays';
import { Device } from '../platform/platform';
import { PAGE, Session } from '../session';
import { SessionRenewal } from './session-renewal';
import { Texts } from '../texts';

/** What happens when the server no longer knows the token. */
@Injectable({ providedIn: 'root' })
export class SessionExpiry {
  private readonly session = inject(Session);
  private readonly renewal = inject(SessionRenewal);
  private readonly device = inject(Device);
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
    // nothing signs a parent in again
    if ((this.device.desktop && this.page.hash !== '#/') || this.session.kind() === 'parent') {
      const leave = { text: t('logout'), handler: () => void this.session.end({ noticeSent: true }) };
      return this.tell(t('The user session was timeout, Kindly logout the window'), [leave]);
    }
    await notice; // the server may end sessions by user: it must not end the new one
    await this.renewal.renew().finally(() => (this.handling = undefined));
  }

  private async tell(message: string, buttons: AlertButton[]) {
    const header = this.texts.t('Session Expried!');
    const { alerts } = await this.overlays.load();
    const alert = await alerts.create({ header, message, buttons, backdropDismiss: false });
    await alert.present();
  }
}
