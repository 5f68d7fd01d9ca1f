import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { PageFrame } from '../../components/page-frame/page-frame';
import type { ManageKey } from '../../interfaces/manage';
import { ManageTabs } from '../../services/manage-tabs';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { TabScreen } from '../../components/tab-screen/tab-screen';
import { GeneralformApi } from './generalform-api';

/** "Manage": one administration screen a tab. */
@Component({
  selector: 'app-generalform',
  imports: [PageFrame, TabScreen, TextPipe],
  templateUrl: './generalform.page.html',
  styleUrl: './generalform.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GeneralformPage {
  protected readonly tabs = inject(ManageTabs).granted;
  private readonly menu = inject(Session).menu;

  /** A company without vehicles of its own begins with its employees. */
  protected readonly selectedTab = linkedSignal<ManageKey>(() =>
    this.menu().includes('VehicleAdvance') ? 'VehicleAdvance' : 'employeesManage',
  );
  /** A visited tab stays as it was left. */
  private readonly seen = signal<readonly ManageKey[]>([]);
  protected readonly open = computed(() => {
    const wanted = [...new Set([...this.seen(), this.selectedTab()])];
    return wanted.filter(key => this.tabs().some(tab => tab.key === key));
  });

  constructor() {
    inject(GeneralformApi).loadGroups();
  }

  protected changeTab(key: ManageKey) {
    this.seen.set(this.open());
    this.selectedTab.set(key);
  }
}
