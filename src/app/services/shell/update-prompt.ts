import { inject, Injectable } from '@angular/core';
import { app } from '../../../environments/environment';
import { isNewer } from '../../domain/version';
import { CommonService } from '../common.service';
import { Host } from '../platform/host';
import { AppPlatform } from '../platform/platform';
import { Session } from '../session';

/** Tells a phone's user that the store has a newer app. */
@Injectable({ providedIn: 'root' })
export class UpdatePrompt {
  private readonly common = inject(CommonService);
  private readonly platform = inject(AppPlatform);
  private readonly host = inject(Host);
  private readonly session = inject(Session);
  private asked = false;

  /** Asks once each time the app runs, whichever screen comes first. */
  async appUpdate(): Promise<void> {
    const offered = this.session.settings().appComVersion?.[app.appName];
    if (this.asked || this.platform.login !== 'mobile') return;
    if (typeof offered !== 'string' || !isNewer(offered, app.appVersion)) return;
    this.asked = true;
    // the user stays signed in: the updated app would otherwise ask everybody for a password
    await this.common.ask({
      header: 'Update Alert',
      message: 'A new update is now available. Please update from the appstore or playstore.',
      buttons: ['Cancel', 'update'],
      opens: () => {
        if (app.package) this.host.openStore(app.package);
      },
    });
  }
}
