import type { ReportRow } from '../../domain/reports/definition';

/** How many alerts of each type a summary tells, in the server's order. */
export function alertCounts({ alertCount }: ReportRow): { type: string; count: string }[] {
  if (!alertCount || typeof alertCount !== 'object') return [];
  return Object.entries(alertCount).map(([type, count]) => ({ type, count: String(count) }));
}
