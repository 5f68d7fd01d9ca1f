import type { ExcelContent } from './excel-document';
import type { PdfContent } from './pdf-document';
import type { SheetRow } from './sheet-rows';

/** What is to be written, by kind. */
export type WriteJob = { pdf: PdfContent } | { excel: ExcelContent };
export type WriteResult = { file: ArrayBuffer } | { error: unknown };

/** The sheet that is to be read. Its rows come in parts, then whether the file is a workbook at all. */
export interface ReadJob {
  file: Blob;
  sheet: string;
}
export type ReadResult = { rows: SheetRow[] } | { workbook: boolean } | { error: unknown };

/** Few enough for the page to take in between two frames. */
const ROWS_AT_ONCE = 1000;

async function write(job: WriteJob): Promise<WriteResult> {
  if ('pdf' in job) return { file: (await import('./pdf-document')).pdfDocument(job.pdf).output('arraybuffer') };
  return { file: await (await import('./excel-document')).excelDocument(job.excel) };
}

async function read({ file, sheet }: ReadJob): Promise<ReadResult> {
  const rows = await (await import('./sheet-rows')).sheetRows(file, sheet);
  for (let from = 0; rows && from < rows.length; from += ROWS_AT_ONCE)
    postMessage({ rows: rows.slice(from, from + ROWS_AT_ONCE) } satisfies ReadResult);
  return { workbook: !!rows };
}

addEventListener('message', async ({ data: job }: MessageEvent<WriteJob | ReadJob>) => {
  const done: Promise<WriteResult | ReadResult> = 'sheet' in job ? read(job) : write(job);
  postMessage(await done.catch((error: unknown) => ({ error })));
});
