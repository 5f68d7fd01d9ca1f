import { cutRecord } from './cut-json';

/** A text of so many letters is taken in at once. */
const PIECE = 50_000;

let socket: WebSocket | undefined;

/** The first text is the address, all others go to the server. */
addEventListener('message', ({ data }: MessageEvent<string>) => {
  if (socket) return socket.send(data);
  try {
    socket = new WebSocket(data);
  } catch {
    return postMessage(['error']); // an address that the settings lack or misspell
  }
  socket.onopen = () => postMessage(['open']);
  socket.onmessage = ({ data: text }: MessageEvent<string>) => {
    const pieces = text.length > PIECE ? cutRecord(text, PIECE) : [text];
    pieces.forEach((piece, i) => postMessage([i < pieces.length - 1 ? 'piece' : 'message', piece]));
  };
  socket.onerror = () => postMessage(['error']);
  socket.onclose = ({ wasClean }) => postMessage(['close', wasClean]);
});
