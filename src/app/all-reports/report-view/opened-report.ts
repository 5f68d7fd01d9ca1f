import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { companyReportData } from '../../../environments/environment';
import type { ReportDefinition, ReportRow } from '../../domain/reports/definition';
import { REPORTS, reportNamed } from '../../domain/reports/reports';

/**
 * A report's result as it was when its view opened. There are no rows if the page was opened without a result, for
 * example after a reload.
 */
export interface OpenedReport {
  /** The report that was run. Several reports may share a view. */
  report?: ReportDefinition;
  rows: readonly ReportRow[];
  /** The rows by the names of the result's tabs, if it has tabs. */
  tabs?: Readonly<Record<string, readonly ReportRow[]>>;
}

/** The result of the last report, for the view that opens now. A report that is run later does not change it. */
export function openedReport(): OpenedReport {
  const path = inject(ActivatedRoute, { optional: true })?.snapshot?.routeConfig?.path;
  const asked = reportNamed(companyReportData.report ?? '');
  const own = REPORTS.find(({ key }) => key === path);
  // the address may have been typed: the last result then belongs to another report, and is not shown
  const fits = !asked || !own || asked.key === own.key;
  const data = fits ? companyReportData.reportData : undefined;
  return {
    report: fits ? (asked ?? own) : own,
    rows: Array.isArray(data) ? data : [],
    tabs: Array.isArray(data) ? undefined : (data as OpenedReport['tabs']),
  };
}
