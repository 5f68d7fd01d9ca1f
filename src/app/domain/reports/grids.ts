import type { Asker, ReportColumn, ReportDefinition, ReportRow } from './definition';
import { REPORTS } from './reports';

const MORNING = ['About to Arrive', 'Bus Entered School', 'gone'];
const EVENING = ['About To Arrive', 'Bus Left School', 'went'];
const alert = (head: string): ReportColumn => [head, head.replaceAll(' ', '')];

/** Lists that are shown like a report's result. */
const OTHERS: Readonly<Record<string, readonly ReportColumn[]>> = {
  HiringCompany: [
    ['Plate No', 'plateNo'],
    ['Hiringcompany', 'hiringcompany'],
    ['Eff From', 'effFrom'],
    ['Eff To', 'effTo'],
    ['Last Upd By', 'lastUpdBy'],
    ['Last Upd Dt', 'lastUpdDt'],
  ],
  'Attendance report': [
    ['Roll No', 'rollno'],
    ['First Name', 'name'],
    ['Class', 'class'],
    ['Section', 'section'],
    ['Status', 'status'],
  ],
  'Student Alert Report': [
    ['Student Name', 'studentName'],
    ...[...MORNING, ...EVENING].map(alert),
    ['Contact No', 'contactNo'],
  ],
};

type Columns = ReportDefinition['grid'];
export const columnsFor = (columns: Columns, rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) =>
  typeof columns === 'function' ? columns(rows, asker) : columns;

/** What the exports of a report's result have as columns. */
export const exportColumns = (
  { exported, grid }: Pick<ReportDefinition, 'exported' | 'grid'>,
  rows: readonly ReportRow[],
  asker: Pick<Asker, 'entryPoint'>,
) => columnsFor(exported ?? grid, rows, asker);

/** The columns of a result's key; an unknown one has none. */
export const gridOf = (key: string, rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) =>
  columnsFor(
    (Object.hasOwn(OTHERS, key) && OTHERS[key]) || REPORTS.find(report => report.key === key)?.grid || [],
    rows,
    asker,
  );

/** What a report calls its fields, by field: first in its grid, then in its exports. */
export function headsOf(key: string, rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) {
  const exported = REPORTS.find(report => report.key === key)?.exported ?? [];
  const columns = [...columnsFor(exported, rows, asker), ...gridOf(key, rows, asker)];
  return new Map(columns.map(([head, field]) => [field, head]));
}
