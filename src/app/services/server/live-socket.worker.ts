import { postJson } from './cut-json';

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
  socket.onmessage = ({ data: text }: MessageEvent<string>) => postJson(text);
  socket.onerror = () => postMessage(['error']);
  socket.onclose = ({ wasClean }) => postMessage(['close', wasClean]);
});
