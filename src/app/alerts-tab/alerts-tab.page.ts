import { ChangeDetectionStrategy, Component, computed, inject, signal, untracked } from '@angular/core';
import { AlertsComponent } from '../components/alerts/alerts';
import { type AlertListFilter, namesAny } from '../components/alerts/filter';
import { Icon } from '../components/icon/icon';
import { PageFrame } from '../components/page-frame/page-frame';
import { Search } from '../components/search/search';
import { Segment } from '../components/segment/segment';
import { CommonService } from '../services/common.service';
import { FleetStore } from '../services/fleet-store';
import { AppPlatform } from '../services/platform/platform';
import { DigitsPipe, Texts, TextPipe } from '../services/texts';
import { whileShown } from '../services/while-shown';
import { AlertConfigurationComponent } from './alert-configuration/alert-configuration.component';
import { AlertFilter } from './filter/alert-filter';

const NONE: ReadonlySet<string> = new Set();
const MOST_NAMES = 12;
const VIEWS = ["Today's alerts", 'Alert configuration'] as const;

/** Today's alerts of the whole fleet, loaded anew at each visit, and the rules that raise them. */
@Component({
  selector: 'app-alerts-tab',
  imports: [
    AlertConfigurationComponent,
    AlertFilter,
    AlertsComponent,
    DigitsPipe,
    Icon,
    PageFrame,
    Search,
    Segment,
    TextPipe,
  ],
  templateUrl: './alerts-tab.page.html',
  styleUrl: './alerts-tab.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AlertsTabPage {
  private readonly common = inject(CommonService);
  private readonly fleet = inject(FleetStore);
  private readonly texts = inject(Texts);
  protected readonly phone = inject(AppPlatform).phone;

  protected readonly views = VIEWS;
  protected readonly view = signal<(typeof VIEWS)[number]>(VIEWS[0]);
  /** Whether the configuration was opened. It stays in the page, so that it is found as it was left. */
  protected readonly configured = signal(false);
  protected readonly isShowsAlert = signal(false);
  protected readonly searchInput = signal('');
  protected readonly totalAlert = signal<number | undefined>(undefined);
  protected readonly matching = signal(0);

  /** Whether the filter is open beside the list. */
  protected readonly toggle = signal(false);
  protected readonly vins = signal(NONE);
  protected readonly types = signal(NONE);
  protected readonly filterExport = signal<'entry' | 'filter' | 'clear'>('entry');
  protected readonly arrayList = signal<AlertListFilter | undefined>(undefined);
  /** The ticks of the filter that was last applied. */
  private inForce = { vins: NONE, types: NONE };
  /** The names of what the list is filtered by. A group that is ticked whole is named instead of its vehicles. */
  protected readonly names = computed(() => {
    const { vinData = [], alertData = [] } = this.arrayList() ?? {};
    const { list, n, splitNameArabic, t } = this.texts;
    const named = new Set(vinData);
    const vehicles = vinData.flatMap(value => {
      const vehicle = untracked(() => this.fleet.vehicle(value));
      if (!vehicle) return t(value);
      return (vehicle.group || 'NoneGroup').split(',').some(group => named.has(group))
        ? []
        : n(splitNameArabic(vehicle.plateNo));
    });
    return list([...alertData.map(t), ...vehicles].slice(0, MOST_NAMES));
  });

  constructor() {
    whileShown(() => {
      this.isShowsAlert.set(true);
      return () => this.leave();
    });
  }

  protected show(view: (typeof VIEWS)[number]) {
    this.view.set(view);
    if (view === 'Alert configuration') this.configured.set(true);
    this.forgetAll();
  }

  private leave() {
    this.isShowsAlert.set(false);
    this.forgetAll();
  }

  private forgetAll() {
    this.searchInput.set('');
    this.toggle.set(false);
    this.forget('entry');
  }

  private forget(filterExport: 'entry' | 'clear') {
    this.inForce = { vins: NONE, types: NONE };
    this.tickInForce();
    this.arrayList.set(undefined);
    this.filterExport.set(filterExport);
  }

  private tickInForce() {
    this.vins.set(this.inForce.vins);
    this.types.set(this.inForce.types);
  }

  /** Opens or closes the filter. Closing it without "Apply" leaves the list and its ticks as they were. */
  protected toggleView() {
    if (this.toggle()) {
      this.tickInForce();
      this.toggle.set(false);
    } else if (this.totalAlert() === 0 && !this.arrayList()) void this.common.presentToast('No Alerts found!');
    else this.toggle.set(true);
  }

  protected applyFilter(filter: AlertListFilter) {
    this.toggle.set(false);
    if (namesAny(filter)) {
      this.inForce = { vins: this.vins(), types: this.types() };
      this.arrayList.set(filter);
      this.filterExport.set('filter');
    } else if (this.arrayList()) this.clearFilter();
  }

  protected clearFilter = () => this.forget('clear');
}
