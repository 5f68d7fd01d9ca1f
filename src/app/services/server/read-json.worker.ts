import { postJson } from './cut-json';

addEventListener('message', ({ data }: MessageEvent<ArrayBuffer | string>) =>
  postJson(typeof data === 'string' ? data : new TextDecoder().decode(data)),
);
