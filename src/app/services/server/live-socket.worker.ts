/** A text of so many letters is taken in at once. */
const PIECE = 100_000;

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
    let at = 0;
    for (; text.length - at > PIECE; at += PIECE) postMessage(['piece', text.slice(at, at + PIECE)]);
    postMessage(['message', text.slice(at)]);
  };
  socket.onerror = () => postMessage(['error']);
  socket.onclose = ({ wasClean }) => postMessage(['close', wasClean]);
});
