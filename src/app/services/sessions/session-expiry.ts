import { ErrorHandler, inject, Injectable } from '@angular/core';
import type { AlertButton } from '@ionic/angular';
import { Overlays } from '../overlays';
import { AppPlatform } from '../platform/platform';
import { PAGE, Session } from '../session';
import { SessionRenewal } from './session-renewal';
import { Texts } from '../texts';
import { Unsaved } from '../unsaved';

/** Whether a form on the screen has unsaved changes, also one that can be left without a question. */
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
  private readonly unsaved = inject(Unsaved);
  private readonly errors = inject(ErrorHandler);
  private handling?: Promise<void>;

  /**
   * Renews the session, once for all calls that fail together. Resolves when there is a new token, or none can be had;
   * if the user has to sign in again, when they have been told so.
   */
  handle(): Promise<void> {
    if (!this.session.isOpen()) return Promise.resolve();
    return (this.handling ??= this.begin().catch((error: unknown) => {
      this.handling = undefined; // the user has not been told: the next call that fails tries again
      this.errors.handleError(error);
    }));
  }

  private async begin() {
    const { t } = this.texts;
    const notice = this.session.sendNotice();
    if (this.session.shared()) return this.tell(t('The user session was timeout...'), []);
    const told = this.platform.desktop && this.page.hash !== '#/';
    // parents sign in by a code: the app can't do that for them
    if (this.session.kind() !== 'parent' && (!told || isHalfFilled() || this.unsaved.isThere())) {
      await notice; // first, because the server may end all sessions of this user: also the new one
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
