/*
 * Reads each text or Blob synchronously, so the pieces of two calls never mix and answers keep
 * their order.
 */
import { tellJson } from './cut-json';

declare const FileReaderSync: new () => { readAsText(file: Blob, encoding: string): string };

addEventListener('message', ({ data }: MessageEvent<Blob | string>) =>
  tellJson(typeof data === 'string' ? data : new FileReaderSync().readAsText(data, 'utf-8'), piece =>
    postMessage(piece),
  ),
);
