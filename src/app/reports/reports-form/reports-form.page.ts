/*
 * Shows a report's form in a sheet and moves on to the result page once there is something to
 * show. The page provides its own ReportRun, whose current run supplies the result and, after a
 * failure, the report and entries for another try. The report with the key "recurrence" is
 * different: its schedules are read before the page changes. Without a result, the sheet stays
 * open.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { companyReportData } from '../../../environments/environment';
import { Blank } from '../../components/answer/blank';
import { Plate } from '../../components/plate/plate';
import { Sheet } from '../../components/sheet/sheet';
import { reportNamed } from '../../domain/reports/reports';
import { CommonService } from '../../services/common.service';
import { ReportRun } from '../report-run';
import { RirReportFormComponent } from '../rir-report-form/rir-report-form.component';
import { PhoneSchedules } from '../schedules/phone-schedules';
import { ScheduleList } from '../schedules/schedule-list';
import { dialogCloser } from '../../services/dialogs';

/** A report's form on a phone, as a sheet. The result opens on a page of its own. */
@Component({
  selector: 'app-reports-form',
  imports: [Blank, PhoneSchedules, Plate, RirReportFormComponent, Sheet],
  providers: [ReportRun],
  template: `
    <app-sheet [heading]="reportName() || 'Reports'">
      @if (plateNo() !== 'null') {
        <app-plate end [name]="plateNo()" />
      }
      @if (report(); as report) {
        <app-rir-report-form
          [report]="report"
          [plateNo]="plateNo()"
          [mailed]="allReportItem()"
          (asked)="show()"
          (unsure)="listed()?.again()"
        />
        @if (run.shown()?.state === 'failed') {
          <app-blank [answer]="{ state: 'failed' }" (again)="again()" />
        }
        @if (report.key === 'recurrence') {
          <app-phone-schedules />
        }
      }
    </app-sheet>
  `,
  styles: `
    :host {
      display: contents;
    }
    app-blank,
    app-phone-schedules {
      margin-block-start: 24px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReportsFormPage {
  private readonly common = inject(CommonService);
  private readonly router = inject(Router);
  private readonly close = dialogCloser();
  private readonly schedules = inject(ScheduleList);
  protected readonly listed = viewChild(PhoneSchedules);
  protected readonly run = inject(ReportRun);

  readonly reportName = input('');
  /**
   * The text "null" stands for no vehicle. It goes into the address of the result page as it is.
   */
  readonly plateNo = input('null');
  /** The reports that can be mailed regularly. */
  readonly allReportItem = input<readonly string[]>([]);
  /**
   * Undefined if no report has this name; the sheet then has a heading but no form.
   */
  protected readonly report = computed(() => reportNamed(this.reportName()));

  /**
   * Repeats the run with the same entries. A run is there, as the template offers this only after
   * one has failed.
   */
  protected async again() {
    const { report, entries } = this.run.shown()!;
    if (await this.common.waitFor(this.run.ask(report, entries))) void this.show();
  }

  protected async show() {
    const { name, key } = this.report()!;
    const scheduled = key === 'recurrence';
    // The test below asks whether there is a result, not whether it has rows: an empty list still
    // leads on. The call of `again` does something for schedules only, as other reports draw no
    // PhoneSchedules.
    const result = scheduled ? await firstValueFrom(this.schedules.read()) : this.run.shown()?.result;
    if (!result) return this.listed()?.again();
    // wait for the spinner: if both close together, Ionic leaves the page hidden from screen readers
    await document.querySelector('ion-loading')?.onDidDismiss();
    void this.close();
    // The result page takes its rows from this same shared object; the address carries just the
    // plate and the key.
    companyReportData.report = name;
    void this.router.navigate(['reports', this.plateNo(), key]);
  }
}
