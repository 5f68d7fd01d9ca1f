import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { MapPanel } from '../../components/map/map-panel';
import { GroupListApi } from '../../components/group-tree/group-list-api';
import { PageFrame } from '../../components/page-frame/page-frame';
import type { ManageKey } from '../../interfaces/manage';
import { Dialogs } from '../../services/dialogs';
import { ManageTabs } from '../../services/manage-tabs';
import { stored } from '../../services/stored';
import { TextPipe, Texts } from '../../services/texts';
import { whenShown } from '../../services/while-shown';
import { TabScreen } from '../../components/tab-screen/tab-screen';

/** "Manage": one administration screen a tab. */
@Component({
  selector: 'app-generalform',
  imports: [MapPanel, PageFrame, TabScreen, TextPipe],
  templateUrl: './generalform.page.html',
  styleUrl: './generalform.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GeneralformPage {
  private readonly dialogs = inject(Dialogs);
  private readonly manage = inject(ManageTabs);
  private readonly texts = inject(Texts);
  protected readonly tabs = this.manage.granted;

  /** The last one, also after a reload. */
  private readonly left = stored('manageTab');
  protected readonly selectedTab = computed<ManageKey>(() => {
    const left = this.tabs().find(({ key }) => key === this.left());
    if (left) return left.key;
    // a company without vehicles of its own begins with its employees
    return this.manage.holds('VehicleAdvance') ? 'VehicleAdvance' : 'employeesManage';
  });
  /** The tab that the Tab key leads to; arrows lead to the others. */
  protected readonly inOrder = computed(() =>
    this.tabs().some(({ key }) => key === this.selectedTab()) ? this.selectedTab() : this.tabs()[0].key,
  );
  /** A visited tab stays as it was left. */
  private readonly seen = signal<readonly ManageKey[]>([]);
  protected readonly open = computed(() => {
    const wanted = [...new Set([...this.seen(), this.selectedTab()])];
    return wanted.filter(key => this.tabs().some(tab => tab.key === key));
  });

  constructor() {
    const api = inject(GroupListApi);
    whenShown(() => void api.loadGroups()); // vehicle forms read it
  }

  protected walk({ key, currentTarget }: KeyboardEvent) {
    const tab = currentTarget as HTMLElement;
    const tabs = [...tab.parentElement!.children] as HTMLElement[];
    const here = tabs.indexOf(tab);
    const [left, right] = this.texts.dir() === 'rtl' ? [here + 1, here - 1] : [here - 1, here + 1];
    const places: Record<string, number> = { ArrowLeft: left, ArrowRight: right, Home: 0, End: -1 };
    if (key in places) tabs.at(places[key] % tabs.length)!.focus();
  }

  protected changeTab(key: ManageKey) {
    this.dialogs.moveOn();
    this.seen.set(this.open());
    this.left.set(key);
  }
}
