import { tellJson } from './cut-json';

declare const FileReaderSync: new () => { readAsText(file: Blob): string };

addEventListener('message', ({ data }: MessageEvent<Blob | string>) =>
  tellJson(typeof data === 'string' ? data : new FileReaderSync().readAsText(data), piece => postMessage(piece)),
);
