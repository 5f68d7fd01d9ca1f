import { inject, Injectable } from '@angular/core';
import { app } from '../environments/environment';
import { actionsOf } from './gridview-tab/actions/actions';
import { menuRows } from './menu/titles';
import { AppPlatform } from './services/platform/platform';
import { type Screen, SCREENS, Screens } from './services/screens';
import { Session } from './services/session';

const HEAD_START_MS = 2000;

/**
 * Loads the screens that a login grants in the background, before they are opened. All other screens load when they are
 * opened.
 */
@Injectable({ providedIn: 'root' })
export class Preloading {
  private readonly all = inject(SCREENS);
  private readonly platform = inject(AppPlatform);
  private readonly screens = inject(Screens);
  private readonly session = inject(Session);

  /** Waits until the first screen has loaded, then loads one screen after another. */
  async start() {
    const { connection } = navigator as { connection?: { saveData?: boolean } };
    if (connection?.saveData) return;
    await new Promise(resolve => setTimeout(resolve, HEAD_START_MS));
    for (const { load } of this.granted()) await load().catch(() => null); // loaded again when the user opens it
  }

  /** The screens that the menu, a phone's tabs and the vehicles' cards can open. */
  private granted(): Screen[] {
    const menu = menuRows(this.session.menu(), this.screens.leads).map(({ address = '' }) => `${address}/`);
    const cards = this.session.cardMenu();
    const types = ['ASSETS', ...Object.keys(cards ?? {})];
    const actions = new Set(types.flatMap(type => actionsOf(type, cards, app.appName)).map(({ screen }) => screen));
    return this.all.filter(({ name, path, serves = 'fleet' }) => {
      if (!path || serves !== this.session.kind()) return false;
      if (actions.has(name)) return true;
      if (this.platform.phone && path.startsWith('tabs/')) return true;
      return menu.some(address => address.startsWith(`/${path}/`));
    });
  }
}
