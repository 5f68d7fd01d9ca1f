import { inject, Injectable, type OnDestroy, signal } from '@angular/core';
import { Subject, takeUntil } from 'rxjs';
import { companyReportData } from '../../environments/environment';
import { type ReportResult, reportResult } from '../domain/reports/answer';
import { ALERT_LISTS, askedTypes } from '../domain/reports/alerts';
import type { ReportDefinition, ReportEntries } from '../domain/reports/definition';
import { answerOf } from '../services/answer-of';
import { CommonService } from '../services/common.service';
import { ServerTest } from '../services/server/server-test';
import { ReportsApi } from './reports-api';

/** A report that was run, with its state. An empty answer has no result. */
export interface Run {
  /** The number of this run. */
  round: number;
  report: ReportDefinition;
  entries: ReportEntries;
  state: 'loading' | 'ready' | 'failed';
  result: ReportResult | null;
}

/** Runs reports. If another one is started before the answer has come, that answer is dropped. */
@Injectable()
export class ReportRun implements OnDestroy {
  private readonly api = inject(ReportsApi);
  private readonly common = inject(CommonService);
  private readonly server = inject(ServerTest);
  private readonly dropped = new Subject<void>();
  private round = 0;

  readonly shown = signal<Run | null>(null);

  /** Drops the result and an answer that is still on its way. Call it when another report is chosen. */
  clear() {
    this.round++;
    this.dropped.next();
    this.shown.set(null);
    this.common.filter = undefined;
  }

  ngOnDestroy() {
    this.clear();
  }

  /** Runs a report. Resolves to false if another one was started meanwhile. */
  async ask(report: ReportDefinition, entries: ReportEntries): Promise<boolean> {
    this.clear();
    const round = this.round;
    this.shown.set({ round, report, entries, state: 'loading', result: null });
    const answer = await answerOf(this.api.ask(report, entries).pipe(takeUntil(this.dropped)));
    if (round !== this.round) return false;
    const failed = answer === null;
    const types = report.name in ALERT_LISTS ? askedTypes(report.name, entries.alertTypes) : [];
    const result = failed ? null : reportResult(report.key, answer, types);
    if (failed) this.explain();
    else if (!result) void this.common.presentToast('No data available');
    else companyReportData.reportData = result.record ?? result.tabs ?? result.rows;
    this.shown.set({ round, report, entries, state: failed ? 'failed' : 'ready', result });
    return true;
  }

  private explain() {
    this.server.isRunning().subscribe(running => {
      const message = 'Sorry for the inconvenience please try after some times';
      if (!running) void this.common.presentAlert('Server maintenance error', message);
    });
  }
}
