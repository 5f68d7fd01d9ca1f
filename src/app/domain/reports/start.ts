import { localDay } from '../time';
import type { ReportDefinition, ReportEntries } from './definition';

const DAY_MS = 86_400_000;

/** The latest day that a report can be asked for. */
export function latestDay({ latest }: ReportDefinition, now: Date): string {
  if (latest === '2022-06-30') return latest;
  return localDay(latest === 'today' ? now : new Date(+now - DAY_MS));
}

/** What a report's form begins with; a `vin` where it is about one vehicle alone. */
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
