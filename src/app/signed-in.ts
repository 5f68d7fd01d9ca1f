import { effect, inject, Injectable } from '@angular/core';
import { Preloading } from './preloading';
import { AlertPoll } from './services/vehicle/alert-poll';
import { AlertsApi } from './services/vehicle/alerts-api';
import { FleetStore } from './services/fleet-store';
import { AppPlatform } from './services/platform/platform';
import { Session } from './services/session';
import { PushRegistration } from './services/shell/push-registration';
import { stored } from './services/stored';
import { Texts } from './services/texts';
import { SignedInApi } from './signed-in-api';

/**
 * Starts what runs while somebody is signed in. It is loaded after the login, because the login page needs none of it.
 */
@Injectable({ providedIn: 'root' })
export class SignedIn {
  private readonly api = inject(SignedInApi);

  constructor() {
    const session = inject(Session);
    const texts = inject(Texts);
    // a phone signs its user in again after a reload: the page then begins in the same language
    effect(() => {
      if (session.remembered()) stored('language').set(texts.lang());
    });
    if (session.kind() === 'fleet') {
      inject(FleetStore); // live data begins to load now, whichever screen comes first
      inject(AlertsApi).types().subscribe();
    }
    // must exist before a logout: it then also removes a registration from an earlier start of the app
    inject(PushRegistration);
    void inject(AlertPoll).start();
    void inject(Preloading).start();
    if (inject(AppPlatform).desktop) this.loadStartPage();
  }

  /**
   * Loads the start page that the user has chosen in the settings: the login's own answer may still have the old one.
   */
  private loadStartPage() {
    this.api.startPage().subscribe(page => {
      if (typeof page === 'string' && page) stored('inItPage').set(page);
    });
  }
}
