/*
 * Shows the one tab that `pagecomp` in the address names, provided that the user is granted it. A
 * name that leads to no tab sends the user on to the general form, while an address without a name
 * stays here with an empty frame headed "Manage".
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject } from '@angular/core';
import { Router } from '@angular/router';
import { PageFrame } from '../components/page-frame/page-frame';
import { TabScreen } from '../components/tab-screen/tab-screen';
import { MANAGE_TABS, type ManageKey } from '../interfaces/manage';
import { addressParam } from '../services/address-param';
import { ManageTabs } from '../services/manage-tabs';

/** The names in addresses that open a single tab. */
const NAMES: Readonly<Record<string, ManageKey>> = { Operator: 'driversManage', Users: 'usersManage' };

/** One tab of "Manage" on a page of its own. With any other name in the address, all tabs are shown. */
@Component({
  selector: 'app-manage-fleet',
  imports: [PageFrame, TabScreen],
  template: `
    <app-frame [heading]="tab()?.label ?? 'Manage'" [still]="true">
      @if (tab(); as tab) {
        <app-tab-screen [name]="tab.key" />
      }
    </app-frame>
  `,
  styles: `
    app-tab-screen {
      block-size: 100%;
      padding: var(--edge);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ManageFleetPage {
  private readonly pagecomp = addressParam('pagecomp');
  private readonly tabs = inject(ManageTabs);
  protected readonly tab = computed(() => {
    // `Object.hasOwn` keeps a name such as "constructor" from finding an inherited property.
    // "Users" gives the key "usersManage", which must then be granted.
    const key = Object.hasOwn(NAMES, this.pagecomp()) && NAMES[this.pagecomp()];
    return key && this.tabs.grants(key) ? MANAGE_TABS.find(tab => tab.key === key) : undefined;
  });

  constructor() {
    const router = inject(Router);
    effect(() => {
      // `replaceUrl` takes this address out of the history; otherwise the back button would lead
      // here and straight away again.
      if (this.pagecomp() && !this.tab()) void router.navigateByUrl('/generalform', { replaceUrl: true });
    });
  }
}
