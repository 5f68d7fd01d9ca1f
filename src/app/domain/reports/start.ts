import { dayAfter } from '../time';
import type { ReportDefinition, ReportEntries } from './definition';

/** The latest day for which the report can be run. */
export function latestDay({ latest }: ReportDefinition, now: Date): string {
  return latest === '2022-06-30' ? latest : dayAfter(now, latest === 'today' ? 0 : -1);
}

/** What the report's form begins with. `vin` is set if the reports are about a single vehicle. */
export function firstEntries(report: ReportDefinition, now: Date, vin?: string): ReportEntries {
  const day = latestDay(report, now);
  return {
    vin: vin ?? (report.fleet ? 'All' : undefined),
    fromDate: `${day}T00:00`,
    toDate: `${day}T23:59`,
    date: '',
    speed: '50',
    condition: '>',
    timeExceed: '900',
    sensorType: 'TEMP1',
    limit: '2',
    routetype: 'BUS-Z',
    slotVAV: 'Lot3',
    alertTypes: [],
    view: false,
    addressCheckbox: false,
    allReportList: '',
    multipleEmail: '',
    formatXlPdf: '',
  };
}
