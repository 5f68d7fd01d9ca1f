import { inject, Injectable } from '@angular/core';
import { app } from '../../environments/environment';
import { isNewer } from '../domain/version';
import { AppPlatform } from '../services/platform/platform';
import { isSignedInSomewhere } from '../services/platform/tabs';
import { PAGE, Session } from '../services/session';
import { stored } from '../services/stored';
import { A_MOMENT_MS, within } from '../services/within';
import { ArrivalApi } from './arrival-api';

const VERSION = 'TrackVersionRvk';
/** Returned before a reload: the login form must not appear for a moment. */
const NEVER = new Promise<void>(() => undefined);

/** What happens before the login page can be used: data of the last user is removed, and an outdated page reloads. */
@Injectable({ providedIn: 'root' })
export class Arrival {
  private readonly api = inject(ArrivalApi);
  private readonly session = inject(Session);
  private readonly platform = inject(AppPlatform);
  private readonly page = inject(PAGE);

  async prepare(): Promise<void> {
    // the page reloads: nobody signs out, because that would end the link for everybody who has it
    if (this.session.shared()) return NEVER;
    if (this.session.active()) {
      void this.session.end();
      return NEVER;
    }
    if (this.platform.desktop) await this.settle();
    // after a logout, the stored login may belong to a user in another tab: it must stay there for the next start of
    // the app
    else if (!stored('left')() || !(await isSignedInSomewhere())) await this.forget();
  }

  private async settle(): Promise<void> {
    // after a reload, this tab has no token, and the old session is ended. One that is still open in another tab goes
    // on
    if (this.session.user() && !(await isSignedInSomewhere())) void this.session.sendNotice();
    const latest = await this.api.latestVersion();
    if (!latest) return;
    const known = stored(VERSION);
    // at the first visit there is no stored version: the page counts as outdated only if its own version is older
    if (isNewer(latest, known() || app.appVersion)) {
      known.set(latest);
      // if the browser stores nothing, the page would reload for ever
      if (isKept(latest)) {
        this.page.reload();
        return NEVER;
      }
    }
    await this.forget();
    known.set(latest);
  }

  /** Removes the last user's data. The device's secure store may be slow, so it is not awaited for long. */
  private forget = () => within(A_MOMENT_MS, this.session.forget());
}

function isKept(version: string) {
  try {
    return localStorage.getItem(VERSION) === version;
  } catch {
    return false;
  }
}
