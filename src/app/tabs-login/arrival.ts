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
/** The form must not appear on a page that is about to load anew. */
const NEVER = new Promise<void>(() => undefined);

/** What happens before somebody can sign in: the last user's traces go, and an outdated page loads anew. */
@Injectable({ providedIn: 'root' })
export class Arrival {
  private readonly api = inject(ArrivalApi);
  private readonly session = inject(Session);
  private readonly platform = inject(AppPlatform);
  private readonly page = inject(PAGE);

  async prepare(): Promise<void> {
    if (this.session.active()) {
      void this.session.end();
      return NEVER;
    }
    if (this.platform.desktop) await this.settle();
    // another tab's user wants to be known when the app starts again
    else if (!stored('left')() || !(await isSignedInSomewhere())) await this.forget();
  }

  private async settle(): Promise<void> {
    // a reload has left that session without its token; one in another tab goes on
    if (this.session.user() && !(await isSignedInSomewhere())) void this.session.sendNotice();
    const latest = await this.api.latestVersion();
    if (!latest) return;
    const known = stored(VERSION);
    // one that comes to this browser for the first time may be the latest already
    if (isNewer(latest, known() || app.appVersion)) {
      known.set(latest);
      // a browser that keeps nothing would load the page for ever
      if (isKept(latest)) {
        this.page.reload();
        return NEVER;
      }
    }
    await this.forget();
    known.set(latest);
  }

  /** The page is cleared at once; what the device's safe holds may follow later. */
  private forget = () => within(A_MOMENT_MS, this.session.forget());
}

function isKept(version: string) {
  try {
    return localStorage.getItem(VERSION) === version;
  } catch {
    return false;
  }
}
