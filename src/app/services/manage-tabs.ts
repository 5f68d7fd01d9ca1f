import { computed, inject, Injectable } from '@angular/core';
import { settings } from '../../environments/settings';
import { MANAGE_TABS, type ManageKey } from '../interfaces/manage';
import { Screens } from './screens';
import { Session } from './session';

/** The tabs of "Manage" that this login may open: granted, and their screens exist. */
@Injectable({ providedIn: 'root' })
export class ManageTabs {
  private readonly screens = inject(Screens);
  private readonly menu = inject(Session).menu;

  readonly granted = computed(() => {
    const menu = this.menu();
    const named = settings.manageKeys ?? {};
    return MANAGE_TABS.filter(({ key }) => this.screens.has(key) && menu.includes(named[key] ?? key));
  });

  grants = (key: ManageKey) => this.granted().some(tab => tab.key === key);
}
