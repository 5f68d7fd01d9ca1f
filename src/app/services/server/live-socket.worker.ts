import { connect } from './connect';

let socket: WebSocket | undefined;

/** The first text is the address, all others go to the server. */
addEventListener('message', ({ data }: MessageEvent<string>) => {
  if (socket) socket.send(data);
  else socket = connect(data, told => postMessage(told));
});
