import { inject, Injectable } from '@angular/core';
import { Preloading } from './preloading';
import { AlertPoll } from './services/vehicle/alert-poll';
import { AlertsApi } from './services/vehicle/alerts-api';
import { FleetStore } from './services/fleet-store';
import { AppPlatform } from './services/platform/platform';
import { Session } from './services/session';
import { PushRegistration } from './services/shell/push-registration';
import { stored } from './services/stored';
import { SignedInApi } from './signed-in-api';

/** What begins when somebody has signed in, or a phone has done it for them. The login page needs none of it. */
@Injectable({ providedIn: 'root' })
export class SignedIn {
  private readonly api = inject(SignedInApi);

  constructor() {
    if (inject(Session).kind() === 'fleet') {
      inject(FleetStore); // live data begins with the login, whichever screen comes first
      inject(AlertsApi).types().subscribe();
    }
    inject(PushRegistration); // a logout ends what an earlier start of the app registered
    void inject(AlertPoll).start();
    void inject(Preloading).start();
    if (inject(AppPlatform).desktop) this.loadStartPage();
  }

  /** Users choose their start page in the settings; the login may not know it yet. */
  private loadStartPage() {
    this.api.startPage().subscribe(page => typeof page === 'string' && page && stored('inItPage').set(page));
  }
}
