import { localDay } from '../domain/time';

export const SUMMARY_PERIODS = ['Current', 'Yesterday', 'Last 7 Days'] as const;
export const LONG_PERIODS = ['Yesterday', 'Last 7 Days', '1 Month'] as const;
export type ChartPeriod = (typeof SUMMARY_PERIODS | typeof LONG_PERIODS)[number];

/**
 * The first and last date of a period that ends today. A month ago means the same day of the month: on 31 March,
 * JavaScript's date arithmetic turns 31 February into 3 March.
 */
export function firstAndLastDay(period: ChartPeriod, now: Date): { fromDate: string; toDate: string } {
  const back = (months: number, days: number) =>
    localDay(new Date(now.getFullYear(), now.getMonth() - months, now.getDate() - days));
  const today = back(0, 0);
  if (period === 'Current') return { fromDate: today, toDate: today };
  if (period === 'Yesterday') return { fromDate: back(0, 1), toDate: back(0, 1) };
  return { fromDate: period === 'Last 7 Days' ? back(0, 7) : back(1, 0), toDate: today };
}
