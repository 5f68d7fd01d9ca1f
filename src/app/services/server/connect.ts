import { tellJson, type ToldPiece } from './cut-json';

/** What is heard of a socket. Whether it was closed cleanly stands beside its end. */
export type Told = ['open'] | ToldPiece | ['error'] | ['close', boolean];

/** Opens a socket that tells what happens to it, its long messages in pieces. */
export function connect(url: string, tell: (told: Told) => void): WebSocket | undefined {
  try {
    const socket = new WebSocket(url);
    socket.onopen = () => tell(['open']);
    socket.onmessage = ({ data }: MessageEvent<string>) => tellJson(data, tell);
    socket.onerror = () => tell(['error']);
    socket.onclose = ({ wasClean }) => tell(['close', wasClean]);
    return socket;
  } catch {
    tell(['error']); // an address that the settings lack or misspell
    return undefined;
  }
}
