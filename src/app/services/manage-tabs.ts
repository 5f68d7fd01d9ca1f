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

  /** Whether the login holds a tab's key, whatever its server calls it. */
  holds = (key: ManageKey) => this.menu().includes(settings.manageKeys?.[key] ?? key);
  readonly granted = computed(() => MANAGE_TABS.filter(({ key }) => this.screens.has(key) && this.holds(key)));

  grants = (key: ManageKey) => this.granted().some(tab => tab.key === key);
}
