import type { ExportJob, ExportResult } from './export.worker';

/** Writes a file beside the page: the fleet keeps moving while a long table is laid out. */
export function write(job: ExportJob): Promise<ArrayBuffer> {
  const worker = new Worker(new URL('./export.worker', import.meta.url), { type: 'module' });
  return new Promise<ArrayBuffer>((resolve, reject) => {
    worker.onerror = reject;
    worker.onmessage = ({ data }: MessageEvent<ExportResult>) =>
      'file' in data ? resolve(data.file) : reject(data.error);
    worker.postMessage(job);
  }).finally(() => worker.terminate());
}
