import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  untracked,
  viewChild,
} from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Icon } from '../../components/icon/icon';
import { Plate } from '../../components/plate/plate';
import type { ReportDefinition } from '../../domain/reports/definition';
import { grantedReports, reportNamed } from '../../domain/reports/reports';
import { comesByMail } from '../../domain/reports/schedule';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { FleetStore } from '../../services/fleet-store';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { OneStop, Stop } from '../../shared-mod/one-stop';
import { ReportRun } from '../report-run';
import { ReportOutcome } from '../result/report-outcome';
import { RirReportFormComponent } from '../rir-report-form/rir-report-form.component';
import { Schedules } from '../schedules/schedules';

const USUAL = 'Overall summary report';

/** The list of reports that the login grants. On a desktop, the form and the result stand beside it. */
@Component({
  selector: 'app-rir-reports',
  imports: [Blank, Icon, OneStop, Plate, ReportOutcome, RirReportFormComponent, Schedules, Stop, TextPipe],
  providers: [ReportRun],
  templateUrl: './rir-reports.component.html',
  styleUrls: ['../../components/catalogue/catalogue.scss', './rir-reports.component.scss'],
  host: { '[class.pane]': '!!gridLiveChange()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RirReportsComponent {
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly session = inject(Session);
  protected readonly fleet = inject(FleetStore);
  protected readonly phone = inject(AppPlatform).phone;
  protected readonly run = inject(ReportRun);
  /**
   * The current run, if any. As a list, it makes Angular create a new table for another report: order and groups belong
   * to one.
   */
  protected readonly outcome = computed(() => [this.run.shown() ?? []].flat());

  /** The plate of the vehicle that the reports are about, or "null" for the whole fleet. */
  readonly plateNo = input('null');
  /** The same vehicle, if the reports stand beside the list in the grid. */
  readonly gridLiveChange = input<LiveVehicleRecord>();

  protected readonly listed = viewChild(Schedules);
  protected readonly form = viewChild(RirReportFormComponent);
  protected readonly reports = computed(() => grantedReports(this.session.menu()));
  protected readonly report = linkedSignal<readonly ReportDefinition[], ReportDefinition | undefined>({
    source: this.reports,
    computation: (reports, last) => reports.find(({ name }) => name === last?.value?.name) ?? reports[0],
  });
  protected readonly mailed = computed(() =>
    this.reports()
      .map(({ name }) => name)
      .filter(comesByMail),
  );

  private readonly result = viewChild<ElementRef<HTMLElement>>('result');
  private readonly round = computed(() => this.run.shown()?.round);

  constructor() {
    // in a low window, the result stands below what is in view
    afterRenderEffect(() => {
      if (this.round()) this.result()?.nativeElement.scrollIntoView({ block: 'nearest' });
    });
    let opened: string | undefined;
    effect(() => {
      const plate = this.plateNo();
      this.gridLiveChange();
      untracked(() => {
        this.run.clear();
        // a phone opens the usual report at once, but not when the user comes back from a result
        const usual = this.phone && plate && plate !== opened && this.reports().find(({ name }) => name === USUAL);
        opened = plate;
        if (usual) void this.openForm(usual.name);
      });
    });
  }

  /** By keyboard, the choice leads into the form. With a mouse, the user may first look through the list. */
  protected choose(name: string, { detail }: MouseEvent) {
    void this.openForm(name);
    if (!detail) this.form()?.focusFirst();
  }

  async openForm(name: string): Promise<void> {
    const report = reportNamed(name);
    if (!report) return;
    this.run.clear();
    this.report.set(report);
    if (!this.phone) return;
    await this.dialogs.open(
      () => import('../reports-form/reports-form.page'),
      { reportName: name, plateNo: this.plateNo(), allReportItem: this.mailed() },
      'sheet',
    );
  }

  protected again() {
    const { report, entries } = this.run.shown()!;
    void this.common.waitFor(this.run.ask(report, entries));
  }
}
