import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { companyReportData } from '../../../environments/environment';
import type { ReportDefinition, ReportRow } from '../../domain/reports/definition';
import { REPORTS, reportNamed } from '../../domain/reports/reports';

/** A result as it was when its view opened. Without one, as after a reload, there are no rows. */
export interface OpenedReport {
  /** What was asked for. Several reports may share a view. */
  report?: ReportDefinition;
  rows: readonly ReportRow[];
  /** Rows under the names of tabs, for an answer that came so. */
  tabs?: Readonly<Record<string, readonly ReportRow[]>>;
}

/** The last report's result, for the view that opens with it: a later one doesn't change it. */
export function openedReport(): OpenedReport {
  const path = inject(ActivatedRoute, { optional: true })?.snapshot?.routeConfig?.path;
  const { report, reportData } = companyReportData;
  return {
    report: reportNamed(report ?? '') ?? REPORTS.find(({ key }) => key === path),
    rows: Array.isArray(reportData) ? reportData : [],
    tabs: Array.isArray(reportData) ? undefined : (reportData as OpenedReport['tabs']),
  };
}
