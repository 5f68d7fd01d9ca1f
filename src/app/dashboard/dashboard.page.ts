/*
 * Selects the charts that the user's menu allows and holds what they are asked about. The chosen
 * vehicles and the alert period form the question for the alert counts, which are loaded here and
 * added up to one total. Apart from the charts, the page starts the registration for push
 * messages, the check for an update and the refresh of the settings; a shared session skips all
 * three.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { Icon } from '../components/icon/icon';
import { PageFrame } from '../components/page-frame/page-frame';
import { Dialogs } from '../services/dialogs';
import { PushRegistration } from '../services/shell/push-registration';
import { Screens } from '../services/screens';
import { Session } from '../services/session';
import { SessionRenewal } from '../services/sessions/session-renewal';
import { stored } from '../services/stored';
import { DigitsPipe, TextPipe } from '../services/texts';
import { UpdatePrompt } from '../services/shell/update-prompt';
import { whenShown } from '../services/while-shown';
import { inTurn } from '../shared-mod/in-turn';
import { CHARTS, spans } from './charts';
import { AlertsChart } from './charts/alerts-chart';
import { RankingChart } from './charts/ranking-chart';
import { SharesChart } from './charts/shares-chart';
import { SummaryChart } from './charts/summary-chart';
import { ZonesChart } from './charts/zones-chart';
import { DashboardApi } from './dashboard-api';
import { figures } from './figures';
import { FleetStatus } from './fleet-status/fleet-status';
import type { ChartPeriod } from './periods';
import { alertTotals, total } from './replies';
import { VehicleChoice } from './vehicle-choice/vehicle-choice';

const ALERTS = '/tabs/alerts/All';

/** The whole fleet at a glance. */
@Component({
  selector: 'app-dashboard',
  imports: [
    AlertsChart,
    FleetStatus,
    Icon,
    PageFrame,
    RankingChart,
    RouterLink,
    SharesChart,
    SummaryChart,
    VehicleChoice,
    ZonesChart,
    DigitsPipe,
    TextPipe,
  ],
  templateUrl: './dashboard.page.html',
  styleUrl: './dashboard.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DashboardPage {
  private readonly api = inject(DashboardApi);
  private readonly dialogs = inject(Dialogs);
  private readonly renewal = inject(SessionRenewal);
  private readonly session = inject(Session);
  private readonly update = inject(UpdatePrompt);

  /**
   * The page's frame is drawn first, and its cards later: all at once, they would delay the first screen after a login.
   */
  protected readonly turn = inTurn(() => this.catchUp());
  /**
   * The title is also the key for permission: a chart stays only if the menu has exactly the same
   * text. A title changed in CHARTS alone would hide its chart.
   */
  protected readonly charts = computed(() => CHARTS.filter(({ title }) => this.session.menu().includes(title)));
  /**
   * The widths depend on which charts are left: with all of them a plain chart spans 6 and the
   * alerts 12, with fewer they can grow to 9 and 18.
   */
  protected readonly spans = computed(() => spans(this.charts()));
  /** The ids of the vehicles that the charts are about. An empty list means all. */
  protected readonly vins = signal<readonly string[]>([]);

  protected readonly alertPeriod = signal<ChartPeriod>('Current');
  /**
   * For more than 300 vehicles, the answer comes in several parts. alertTotals adds them up by
   * type, so an IDLE of '2' in one part and 1 in another gives 3.
   */
  protected readonly alerts = figures(
    () => ({ period: this.alertPeriod(), vins: this.vins() }),
    asked => this.api.alertCounts(asked),
    alertTotals,
  );
  /**
   * Zero as long as there are no figures.
   */
  protected readonly alertTotal = computed(() => total(this.alerts().value ?? []));
  /**
   * Null if leads says no for this address. It is asked once, when the page is created.
   */
  protected readonly alertsAddress = inject(Screens).leads(ALERTS) ? ALERTS : null;

  constructor() {
    if (this.session.shared()) return;
    // inject works only while the constructor runs, so it can't move into the callback below.
    // Standing after the return, it also spares a shared session from requesting the service.
    const push = inject(PushRegistration);
    whenShown(() => void push.pushNotificationConfig());
  }

  /**
   * Neither call is awaited, so the settings don't wait for the update check to finish.
   */
  private catchUp() {
    if (this.session.shared()) return;
    void this.update.appUpdate();
    void this.renewal.refreshSettings();
  }

  /**
   * Introduces the fleet's screens to a dealer who sees them for the first time.
   * Not in use yet: part of the agreed interface.
   */
  async openDelarIntroModal() {
    if (stored('delarIntro')() === 'true') return;
    await this.dialogs.open(() => import('./dealer-intro-slide.component'), {}, 'dialog custom-modalad');
  }
}
