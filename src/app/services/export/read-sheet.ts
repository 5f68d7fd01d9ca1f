import type { ReadJob, ReadResult } from './export.worker';
import type { Missing, SheetCell, SheetRow } from './sheet-rows';
import { exportWorker } from './write';

export type { SheetCell, SheetRow } from './sheet-rows';

export interface WorkbookSheet {
  name: string;
  rows: readonly SheetRow[];
  /** Why there are no rows, if the file has no such sheet. */
  missing?: Missing;
}

/** The place that makes a file useless, for the user to look there. */
export interface Flaw {
  /** What is wrong with it, as a text key; an empty cell needs none. */
  what?: string;
  where: string;
}

const DAY_MS = 86_400_000;
const DAYS_BEFORE_1970 = 25_569;

/** A cell's value without its format: a date is the number that Excel shows as one. */
export const bareCell = (cell: SheetCell) => (cell instanceof Date ? +cell / DAY_MS + DAYS_BEFORE_1970 : cell);

/** The first cell with a flaw: how its row begins, and the name of its column. */
export function firstCell(rows: readonly SheetRow[], flawed: (row: SheetRow) => string | undefined) {
  for (const row of rows) {
    const column = flawed(row);
    if (column) return `${bareCell(Object.values(row)[0])}: ${column}`;
  }
  return undefined;
}

/** Why there are no rows, or the first cell that is empty in a column that must not be. */
export function flawOf({ name, rows, missing }: WorkbookSheet, required: readonly string[]): Flaw | undefined {
  if (missing === 'sheet') return { what: 'Missing sheet:', where: name };
  const where = firstCell(rows, row => required.find(column => row[column] === undefined));
  return where ? { where } : undefined;
}

/** Reads a sheet of a spreadsheet in a worker: its filled rows, each a record by the names in the first one. */
export function readSheet(file: Blob, name: string): Promise<WorkbookSheet> {
  const worker = exportWorker();
  const rows: SheetRow[] = [];
  return new Promise<WorkbookSheet>((resolve, reject) => {
    worker.onerror = reject;
    worker.onmessage = ({ data }: MessageEvent<ReadResult>) => {
      if ('rows' in data) rows.push(...data.rows);
      else if ('error' in data) reject(data.error);
      else resolve({ name, rows, missing: data.missing });
    };
    worker.postMessage({ file, sheet: name } satisfies ReadJob);
  }).finally(() => worker.terminate());
}
