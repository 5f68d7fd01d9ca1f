import type { ReportRow } from '../../domain/reports/definition';
import { STATUS } from '../../domain/status';
import { localClock, readTime } from '../../domain/time';

/** A row of the trip report. The server decides on its fields, so its values are sorted by their form. */
interface ReportEntry {
  /** Times without the date: the chosen trip has only one. */
  times: readonly string[];
  status?: string;
  texts: readonly string[];
  /** Numbers and durations, with the server's names as labels. */
  figures: readonly { label: string; value: string }[];
}

const MOMENT = /^\d{4}-\d\d?-\d\d?[ T]\d/;
const FIGURE = /^-?\d+([.,]\d+)?( ?%)?$|^\d+(:\d\d){1,2}$/;

export function entryOf(row: ReportRow): ReportEntry {
  const cells = Object.entries(row).flatMap(([label, cell]) => {
    const value = String(cell ?? '').trim();
    return value ? { label, value, time: MOMENT.test(value) && readTime(value) } : [];
  });
  const times = cells.flatMap(({ time }) => time || []);
  const rest = cells.filter(({ time }) => !time);
  const status = rest.find(({ value }) => Object.hasOwn(STATUS, value))?.value;
  const isFigure = ({ value }: { value: string }) => FIGURE.test(value);
  return {
    times: times.map(localClock),
    status,
    texts: rest.filter(cell => cell.value !== status && !isFigure(cell)).map(({ value }) => value),
    figures: rest.filter(isFigure).map(({ label, value }) => ({ label, value })),
  };
}
