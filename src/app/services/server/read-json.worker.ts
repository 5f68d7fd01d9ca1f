import { tellJson } from './cut-json';

addEventListener('message', ({ data }: MessageEvent<ArrayBuffer | string>) =>
  tellJson(typeof data === 'string' ? data : new TextDecoder().decode(data), piece => postMessage(piece)),
);
