import { rowsOf } from '../reply';
import type { ReportRow } from './definition';

/**
 * A report's result: its rows. `record` is the whole answer, if it had more than the rows. `tabs` has the rows by tab,
 * if there are several.
 */
export type ReportResult =
  | { rows: readonly ReportRow[]; record?: object; tabs?: undefined }
  | { tabs: Readonly<Record<string, readonly ReportRow[]>>; record?: undefined; rows?: undefined };

const NO_TIME = '0:00:00:00';

/** Sorts rows by their time if it is a number. If it is a text, the server has sorted them already. */
function inOrder(rows: ReportRow[]): ReportRow[] {
  const time = ({ timeStamp }: ReportRow) => (timeStamp === '' || timeStamp == null ? NaN : Number(timeStamp));
  return rows.every(row => isNaN(time(row))) ? rows : rows.toSorted((a, b) => time(a) - time(b) || 0);
}

/** The result in a server's answer, or null if it is empty. `types` are the chosen types of alert. */
export function reportResult(key: string, answer: unknown, types: readonly string[] = []): ReportResult | null {
  if (key === 'workSummaryReport' && answer && !Array.isArray(answer))
    return reportResult(key, (answer as { data?: unknown }).data ?? []);
  if (Array.isArray(answer)) {
    const rows = rowsOf<ReportRow>(answer)!;
    const asked = key === 'alertReport' ? rows.filter(row => types.includes(String(row['alertTypes']))) : rows;
    return asked.length ? { rows: inOrder(asked) } : null;
  }
  if (!answer || typeof answer !== 'object') return null;
  if (key === 'commonReport') {
    const tabs = Object.entries(answer).filter(([, rows]) => Array.isArray(rows));
    return tabs.length
      ? { tabs: Object.fromEntries(tabs.map(([name, rows]) => [name, rowsOf<ReportRow>(rows)!])) }
      : null;
  }
  if (key === 'overallSummaryReport') {
    const statuses = rowsOf((answer as { summary?: ReportRow[] }).summary) ?? [];
    return statuses.some(({ duration }) => duration && duration !== NO_TIME)
      ? { rows: statuses, record: answer }
      : null;
  }
  return null;
}
