import { rowsOf } from '../reply';
import type { ReportRow } from './definition';

/** A result: its rows, also the record that held them with something more, or rows under the names of tabs. */
export type ReportResult =
  | { rows: readonly ReportRow[]; record?: object; tabs?: undefined }
  | { tabs: Readonly<Record<string, readonly ReportRow[]>>; record?: undefined; rows?: undefined };

const NO_TIME = '0:00:00:00';

/** Server times may be numbers: then they tell the order, and texts keep the one they came in. */
function inOrder(rows: ReportRow[]): ReportRow[] {
  const time = ({ timeStamp }: ReportRow) => (timeStamp === '' || timeStamp == null ? NaN : Number(timeStamp));
  return rows.every(row => isNaN(time(row))) ? rows : rows.toSorted((a, b) => time(a) - time(b) || 0);
}

/** What an answer holds, or null when there is nothing in it. `types` are the kinds of alert that were asked for. */
export function resultOf(key: string, answer: unknown, types: readonly string[] = []): ReportResult | null {
  if (key === 'workSummaryReport' && answer && !Array.isArray(answer))
    return resultOf(key, (answer as { data?: unknown }).data ?? []);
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
