import type { Asker, ReportColumn, ReportDefinition, ReportRow } from './definition';
import { REPORTS } from './reports';

const MORNING = ['About to Arrive', 'Bus Entered School', 'gone'];
const EVENING = ['About To Arrive', 'Bus Left School', 'went'];
const alert = (head: string): ReportColumn => [head, head.replaceAll(' ', '')];

/** Columns of lists that are no reports, but are shown like a report's result. */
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

/** The columns for the exports of a result. */
export const exportColumns = (
  { exported, grid }: Pick<ReportDefinition, 'exported' | 'grid'>,
  rows: readonly ReportRow[],
  asker: Pick<Asker, 'entryPoint'>,
) => columnsFor(exported ?? grid, rows, asker);

/** The columns for a result's key. An unknown key has none. */
export const gridOf = (key: string, rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) =>
  columnsFor(
    (Object.hasOwn(OTHERS, key) && OTHERS[key]) || REPORTS.find(report => report.key === key)?.grid || [],
    rows,
    asker,
  );

/** The headings of a result by field. If table and exports differ, that of the table counts. */
export function headsOf(key: string, rows: readonly ReportRow[], asker: Pick<Asker, 'entryPoint'>) {
  const exported = REPORTS.find(report => report.key === key)?.exported ?? [];
  const columns = [...columnsFor(exported, rows, asker), ...gridOf(key, rows, asker)];
  return new Map(columns.map(([head, field]) => [field, head]));
}
