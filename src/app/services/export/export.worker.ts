import type { ExcelContent } from './excel-document';
import type { PdfContent } from './pdf-document';
import type { Missing, SheetRow } from './sheet-rows';
import { exportTable, type Source, type Table, type TableRow } from './table';
import type { WideContent } from './wide-pdf';

/** What surrounds the rows of a table: they come before it. */
type Around<Content extends Table> = Omit<Content, keyof Table> & Omit<Source, 'rows'>;

/** What is to be written, by kind. */
export type WriteJob = { pdf: Around<PdfContent> } | { wide: Around<WideContent> } | { excel: Around<ExcelContent> };
/** Some of its rows; the next ones may follow once the worker has them. */
export interface RowsPart {
  rows: readonly TableRow[];
}
/** A file is a blob: as an array, the page would copy its megabytes. */
export type WriteResult = { more: true } | { file: Blob } | { error: unknown };

/** The sheet that is to be read. Its rows come in parts, and then the end, which says what the file lacks. */
export interface ReadJob {
  file: Blob;
  sheet: string;
}
export type ReadResult = { rows: SheetRow[] } | { missing?: Missing } | { error: unknown };

/** Few enough for the page to take in between two frames. */
const ROWS_AT_ONCE = 1000;

const given: TableRow[] = [];

async function write(job: WriteJob): Promise<WriteResult> {
  const fill = <A extends Omit<Source, 'rows'>>(around: A) => ({
    ...around,
    ...exportTable({ ...around, rows: given }),
  });
  if ('pdf' in job) return { file: (await import('./pdf-document')).pdfDocument(fill(job.pdf)).output('blob') };
  if ('wide' in job) return { file: (await import('./wide-pdf')).widePdf(fill(job.wide)).output('blob') };
  return { file: new Blob([await (await import('./excel-document')).excelDocument(fill(job.excel))]) };
}

async function read({ file, sheet }: ReadJob): Promise<ReadResult> {
  const rows = await (await import('./sheet-rows')).sheetRows(file, sheet);
  if (typeof rows === 'string') return { missing: rows };
  for (let from = 0; from < rows.length; from += ROWS_AT_ONCE)
    postMessage({ rows: rows.slice(from, from + ROWS_AT_ONCE) } satisfies ReadResult);
  return {};
}

async function answer(job: WriteJob | RowsPart | ReadJob): Promise<WriteResult | ReadResult> {
  if ('sheet' in job) return read(job);
  if (!('rows' in job)) return write(job);
  given.push(...job.rows);
  return { more: true };
}

addEventListener('message', async ({ data: job }: MessageEvent<WriteJob | RowsPart | ReadJob>) => {
  postMessage(await answer(job).catch((error: unknown) => ({ error })));
});
