import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { Router } from '@angular/router';
import { CommonService } from '../services/common.service';
import { FleetSelection } from '../services/fleet-selection';
import { Screens } from '../services/screens';
import { Session } from '../services/session';
import { LOGINS } from '../services/sessions/kinds';
import { stored } from '../services/stored';
import { Texts } from '../services/texts';
import { menuRows, type MenuRow, titleOf } from './titles';

/** What the menus of desktops and phones have in common. */
@Injectable({ providedIn: 'root' })
export class Menu {
  private readonly selection = inject(FleetSelection);
  private readonly session = inject(Session);
  private readonly screens = inject(Screens);
  private readonly router = inject(Router);
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);

  readonly rows = computed(() => menuRows(this.session.menu(), this.screens.leads));
  /**
   * The title of the current entry. Pages about a single vehicle have none: the entry stays from which the user has
   * come.
   */
  private readonly title = linkedSignal<string | null | undefined, string | null>({
    source: () => titleOf(this.screens.wanted()),
    computation: (title, last) => (title === undefined ? (last?.value ?? 'Grid view') : title),
  });
  readonly current = computed(() => this.rows().find(({ title }) => title === this.title()));

  choose({ title, address }: MenuRow) {
    if (address) this.selection.begin();
    stored('pageSelector').set(title);
    return address ? this.router.navigateByUrl(address) : this.leave();
  }

  private async leave() {
    const { t } = this.texts;
    const answer = await this.common.ask({
      header: t('Log out'),
      message: t('Are you sure you want to logout from user login').replace('user', () => this.session.company()),
      buttons: ['Cancel', 'Ok'],
    });
    if (answer !== 'Ok') return;
    void this.common.waitFor(new Promise(() => undefined)); // until the page has gone
    // the page reloads: dealers and parents find their own login again, and only "/" leads everybody else to theirs
    const kind = this.session.kind();
    history.replaceState(null, '', `#${kind === 'fleet' ? '/' : LOGINS[kind]}`);
    await this.session.end();
  }
}
