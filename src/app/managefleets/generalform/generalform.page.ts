import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { MapPanel } from '../../components/map/map-panel';
import { freshGroups } from '../../components/group-tree/fresh-groups';
import { PageFrame } from '../../components/page-frame/page-frame';
import type { ManageKey } from '../../interfaces/manage';
import { Dialogs } from '../../services/dialogs';
import { ManageTabs } from '../../services/manage-tabs';
import { TextPipe } from '../../services/texts';
import { TabScreen } from '../../components/tab-screen/tab-screen';
import { keepInView } from '../../shared-mod/keep-in-view';
import { OneStop, Stop } from '../../shared-mod/one-stop';

/** "Manage": a page with a tab for each administration screen. */
@Component({
  selector: 'app-generalform',
  imports: [MapPanel, OneStop, PageFrame, Stop, TabScreen, TextPipe],
  templateUrl: './generalform.page.html',
  styleUrl: './generalform.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GeneralformPage {
  private readonly dialogs = inject(Dialogs);
  private readonly manage = inject(ManageTabs);
  protected readonly tabs = this.manage.granted;

  /** The open tab. A company without vehicles begins with its employees. */
  protected readonly selectedTab = linkedSignal<ManageKey>(() =>
    this.manage.holds('VehicleAdvance') ? 'VehicleAdvance' : 'employeesManage',
  );
  /** The tabs that were opened. They stay in the page, so that each is found as it was left. */
  private readonly seen = signal<readonly ManageKey[]>([]);
  protected readonly open = computed(() => {
    const wanted = [...new Set([...this.seen(), this.selectedTab()])];
    return wanted.filter(key => this.tabs().some(tab => tab.key === key));
  });

  constructor() {
    freshGroups(); // for the forms of vehicles
    keepInView('.tabs .is-here');
  }

  protected changeTab(key: ManageKey) {
    this.dialogs.moveOn();
    this.seen.set(this.open());
    this.selectedTab.set(key);
  }
}
