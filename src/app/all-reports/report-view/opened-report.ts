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
  const asked = reportNamed(companyReportData.report ?? '');
  const own = REPORTS.find(({ key }) => key === path);
  // who types another report's address has no result of it
  const fits = !asked || !own || asked.key === own.key;
  const data = fits ? companyReportData.reportData : undefined;
  return {
    report: fits ? (asked ?? own) : own,
    rows: Array.isArray(data) ? data : [],
    tabs: Array.isArray(data) ? undefined : (data as OpenedReport['tabs']),
  };
}
