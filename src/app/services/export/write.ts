import type { WriteJob, WriteResult } from './export.worker';

export const exportWorker = () => new Worker(new URL('./export.worker', import.meta.url), { type: 'module' });

/** Writes a file beside the page: the fleet keeps moving while a long table is laid out. */
export function write(job: WriteJob): Promise<ArrayBuffer> {
  const worker = exportWorker();
  return new Promise<ArrayBuffer>((resolve, reject) => {
    worker.onerror = reject;
    worker.onmessage = ({ data }: MessageEvent<WriteResult>) =>
      'file' in data ? resolve(data.file) : reject(data.error);
    worker.postMessage(job);
  }).finally(() => worker.terminate());
}
