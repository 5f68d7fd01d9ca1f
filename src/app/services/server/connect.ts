import { tellJson, type ToldPiece } from './cut-json';

/** With this code, the server closes the socket of a user whose session has ended. */
const REFUSED = 1008;

/** What happens to a socket. 'close' comes with whether it was closed cleanly. */
export type SocketEvent = ['open'] | ToldPiece | ['error'] | ['refused'] | ['close', boolean];

/** Opens a socket, and calls `tell` with what happens to it. Long messages come in pieces. */
export function connect(url: string, tell: (told: SocketEvent) => void): WebSocket | undefined {
  try {
    const socket = new WebSocket(url);
    socket.onopen = () => tell(['open']);
    socket.onmessage = ({ data }: MessageEvent<string>) => tellJson(data, tell);
    socket.onerror = () => tell(['error']);
    socket.onclose = ({ code, wasClean }) => tell(code === REFUSED ? ['refused'] : ['close', wasClean]);
    return socket;
  } catch {
    tell(['error']); // an address that the settings lack or misspell
    return undefined;
  }
}
