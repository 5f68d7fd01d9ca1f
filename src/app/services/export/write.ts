import type { RowsPart, WriteJob, WriteResult } from './export.worker';
import type { TableRow } from './table';

export const exportWorker = () => new Worker(new URL('./export.worker', import.meta.url), { type: 'module' });

/** Few enough to be handed over between two frames. */
const ROWS_AT_ONCE = 1000;
const LONG = 10_000;

/** Whether writing these rows takes so long that the user should be told. */
export const takesLong = (rows: readonly TableRow[]) => rows.length > LONG;

/** Writes a file in a worker, which gets the rows in parts: a long table would otherwise freeze the page. */
export function write(rows: readonly TableRow[], job: WriteJob): Promise<Blob> {
  const worker = exportWorker();
  let next = 0;
  const hand = () => {
    const part = rows.slice(next, next + ROWS_AT_ONCE);
    next += ROWS_AT_ONCE;
    worker.postMessage(part.length ? ({ rows: part } satisfies RowsPart) : job);
  };
  return new Promise<Blob>((resolve, reject) => {
    worker.onerror = reject;
    worker.onmessage = ({ data }: MessageEvent<WriteResult>) => {
      if ('more' in data) hand();
      else if ('file' in data) resolve(data.file);
      else reject(data.error);
    };
    hand();
  }).finally(() => worker.terminate());
}
