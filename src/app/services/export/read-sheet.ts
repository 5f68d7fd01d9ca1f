import type { ReadJob, ReadResult } from './export.worker';
import type { SheetRow } from './sheet-rows';
import { exportWorker } from './write';

export type { SheetCell, SheetRow } from './sheet-rows';

/** Where the first row with a gap lacks something: how that row begins, and the empty column's name. */
export function firstGap(rows: readonly SheetRow[], required: readonly string[]): string | undefined {
  const row = rows.find(row => required.some(name => row[name] === undefined));
  return row && `${Object.values(row)[0]}: ${required.find(name => row[name] === undefined)}`;
}

/**
 * Reads a sheet of a spreadsheet in a worker: its filled rows, each a record by the names in the first one.
 * No rows if the workbook has no such sheet, null if the file is no workbook.
 */
export function readSheet(file: Blob, sheet: string): Promise<SheetRow[] | null> {
  const worker = exportWorker();
  const rows: SheetRow[] = [];
  return new Promise<SheetRow[] | null>((resolve, reject) => {
    worker.onerror = reject;
    worker.onmessage = ({ data }: MessageEvent<ReadResult>) => {
      if ('rows' in data) rows.push(...data.rows);
      else if ('error' in data) reject(data.error);
      else resolve(data.workbook ? rows : null);
    };
    worker.postMessage({ file, sheet } satisfies ReadJob);
  }).finally(() => worker.terminate());
}
