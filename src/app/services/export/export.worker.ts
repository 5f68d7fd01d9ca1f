import type { ExcelContent } from './excel-document';
import type { PdfContent } from './pdf-document';

/** What is to be written, by kind. */
export type ExportJob = { pdf: PdfContent } | { excel: ExcelContent };
export type ExportResult = { file: ArrayBuffer } | { error: unknown };

async function write(job: ExportJob): Promise<ArrayBuffer> {
  if ('pdf' in job) return (await import('./pdf-document')).pdfDocument(job.pdf).output('arraybuffer');
  return (await import('./excel-document')).excelDocument(job.excel);
}

addEventListener('message', async ({ data: job }: MessageEvent<ExportJob>) => {
  const result: ExportResult = await write(job).then(
    file => ({ file }),
    error => ({ error }),
  );
  postMessage(result);
});
